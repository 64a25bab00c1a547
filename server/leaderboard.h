#pragma once
#include "store.h"

namespace velmorine::server {

struct LeaderboardEntry {
    int64_t account = 0, points = 0, updatedAt = 0;
    int rank = 0;
};

// The leaderboard of an event, sorted by points. On a tie, the entry with the higher `updatedAt` ranks first, then the
// one with the higher account id. Ranks start at 0. Each leaderboard has a name, such as "marathon/3/1799938800000",
// and is stored until it is cleared.
//     Leaderboard leaderboard(context.store, name, npcEntries);
//     leaderboard.Put(context.account.id, points, context.now);
class Leaderboard {
public:
    // `npcEntries` are the entries of computer-controlled players. They are ranked but not stored, because their points
    // are recalculated each time.
    Leaderboard(Store& store, std::string_view name, std::vector<LeaderboardEntry> npcEntries = {});

    static void RepairTables(Database& database);  // call this once after opening the database

    void Put(int64_t accountId, int64_t points, int64_t updatedAt);  // replaces the account's previous entry
    void Clear();

    std::optional<LeaderboardEntry> Find(int64_t accountId);  // empty if the account isn't ranked
    std::vector<LeaderboardEntry> TopEntries(int count);
    // Includes the account's own entry. Empty if the account isn't ranked.
    std::vector<LeaderboardEntry> EntriesAround(int64_t accountId, int countAbove, int countBelow);

private:
    enum class Direction { Up, Down };
    // Returns up to `count` entries directly above or below `start`, best first. Doesn't include `start` itself.
    std::vector<LeaderboardEntry> ListAdjacentEntries(const LeaderboardEntry& start, int count, Direction direction);
    int CountEntriesBefore(const LeaderboardEntry& entry);

    Database& database_;
    const int64_t boardId_;                     // hash of the name, which is faster to look up
    std::vector<LeaderboardEntry> npcEntries_;  // best first
};

}
