#pragma once
#include "store.h"

namespace velmorine::server {

struct Ranked {
    int64_t account = 0, points = 0, updatedAt = 0;
    int rank = 0;
};

// A leaderboard for leagues and events, sorted by points. On a tie, the more recent score ranks first. Ranks are exact,
// and fast even with hundreds of thousands of players. Each leaderboard is stored under a name, such as
// "marathon/3/1799938800000", until it is cleared.
//     RankedList list(context.store, board, neighbours);
//     list.Put(context.account.id, points, context.now);
class RankedList {
public:
    // `others` are ranked too but not stored: computer-controlled players, whose points are calculated each time.
    RankedList(Store& store, std::string_view board, std::vector<Ranked> others = {});

    static void Prepare(Database& database);  // must run once after the database is opened

    void Put(int64_t account, int64_t points, int64_t updatedAt);  // replaces the account's previous entry
    void Clear();

    std::optional<Ranked> Find(int64_t account);  // empty if the account isn't ranked
    std::vector<Ranked> Top(int count);
    std::vector<Ranked> Around(int64_t account, int above, int below);  // with the account; empty if it isn't ranked

private:
    std::vector<Ranked> Next(const Ranked& from, int count, bool isUpwards);  // without `from`
    int CountBefore(const Ranked& place);

    Database& database_;
    const int64_t board_;         // hash of the name, which is faster to look up
    std::vector<Ranked> others_;  // best first
};

}
