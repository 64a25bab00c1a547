/*
 * Ranks the accounts of a board together with computer-controlled entries, which exist only in
 * memory. Each stored entry is a row in "ranked" and is also counted in "steps", so code that
 * changes one table has to change the other. A rank is the number of entries that come before an
 * entry, in the database and in memory combined. Lists are merged from both sources around a
 * starting entry, then numbered on from a single known rank.
 */
#include "leaderboard.h"

#include <algorithm>
#include <limits>

namespace velmorine::server {

using Query = Database::Query;

// The SQL queries below express this same order with row values and ORDER BY, so a change here has
// to be made there too. An entry never ranks before itself.
static bool RanksBefore(const LeaderboardEntry& left, const LeaderboardEntry& right) {
    return std::tie(left.points, left.updatedAt, left.account) > std::tie(right.points, right.updatedAt, right.account);
}

// 64-bit FNV-1a. The result is stored in the database, so a different hash would cut existing
// boards off from their rows. The cast to uint8_t gives the same result whether char is signed or
// not.
static int64_t HashOf(std::string_view boardName) {
    uint64_t hash = 0xCBF29CE484222325;
    for (const char character : boardName) hash = (hash ^ uint8_t(character)) * 0x100000001B3;
    return int64_t(hash);
}

Leaderboard::Leaderboard(Store& store, std::string_view name, std::vector<LeaderboardEntry> npcEntries)
    : database_(store.database()), boardId_(HashOf(name)), npcEntries_(std::move(npcEntries)) {
    // CountEntriesBefore() does a binary search, which needs this order.
    std::ranges::sort(npcEntries_, RanksBefore);
}

// The table "steps" counts the players in each range of 1,000 points. So to find a player's rank, only the rows within
// their own range have to be counted individually.
constexpr int64_t pointsPerHistogramStep = 1000;

void Leaderboard::RepairTables(Database& database) {
    // The names are collected first, so that the rows aren't changed while the query is still
    // reading them.
    std::vector<std::string> boardNames;  // older databases contain names instead of hashes
    for (Query boardNameQuery(database, "SELECT DISTINCT board FROM ranked WHERE board LIKE '%/%'");
         boardNameQuery.Next();)
        boardNames.emplace_back(boardNameQuery.Text(0));
    // OR IGNORE skips a row that would violate a uniqueness constraint, instead of aborting the
    // update.
    for (const std::string& boardName : boardNames)
        Query(database, "UPDATE OR IGNORE ranked SET board = ? WHERE board = ?")
            .Bind(HashOf(boardName))
            .Bind(boardName)
            .Next();
    // Deletes corrupt scores. The code for each event restores missing scores from the players' own records.
    Query(database, "DELETE FROM ranked WHERE typeof(points) <> 'integer'").Next();
    // The counts are rebuilt last, from rows that already have their final board and an integer
    // score.
    Query(database, "DELETE FROM steps").Next();
    Query(database, "INSERT INTO steps SELECT board, points / ?, COUNT(*) FROM ranked GROUP BY 1, 2")
        .Bind(pointsPerHistogramStep)
        .Next();
}

// If an account goes from 1,900 to 2,100 points, step 1 loses a player and step 2 gains one. The
// old points have to be read before the row is replaced, or the wrong step would be reduced.
void Leaderboard::Put(int64_t accountId, int64_t points, int64_t updatedAt) {
    Query previousPointsQuery(database_, "SELECT points FROM ranked WHERE board = ? AND account = ?");
    if (previousPointsQuery.Bind(boardId_).Bind(accountId).Next())
        Query(database_, "UPDATE steps SET players = players - 1 WHERE board = ? AND step = ?")
            .Bind(boardId_)
            .Bind(previousPointsQuery.Number(0) / pointsPerHistogramStep)
            .Next();
    Query(database_, "INSERT INTO steps VALUES (?, ?, 1) ON CONFLICT DO UPDATE SET players = players + 1")
        .Bind(boardId_)
        .Bind(points / pointsPerHistogramStep)
        .Next();
    Query(database_, "INSERT OR REPLACE INTO ranked VALUES (?, ?, ?, ?)")
        .Bind(boardId_)
        .Bind(accountId)
        .Bind(points)
        .Bind(updatedAt)
        .Next();
}

void Leaderboard::Clear() {
    for (const char* deleteSql : {"DELETE FROM ranked WHERE board = ?", "DELETE FROM steps WHERE board = ?"})
        Query(database_, deleteSql).Bind(boardId_).Next();
}

// Adds up groups that don't overlap. For 2,500 points, these are the players in steps 3 and
// higher, those with 2,501 to 2,999 points, those with equal points who win the tie, and the
// computer-controlled players ahead.
int Leaderboard::CountEntriesBefore(const LeaderboardEntry& entry) {
    const int64_t histogramStep = entry.points / pointsPerHistogramStep;
    Query higherStepsQuery(database_, "SELECT SUM(players) FROM steps WHERE board = ? AND step > ?");
    higherStepsQuery.Bind(boardId_).Bind(histogramStep).Next();
    Query sameStepQuery(database_, "SELECT COUNT(*) FROM ranked WHERE board = ? AND points > ? AND points < ?");
    sameStepQuery.Bind(boardId_).Bind(entry.points).Bind((histogramStep + 1) * pointsPerHistogramStep).Next();
    Query newerTiesQuery(
        database_, "SELECT COUNT(*) FROM ranked WHERE board = ? AND points = ? AND (updatedAt, account) > (?, ?)");
    newerTiesQuery.Bind(boardId_).Bind(entry.points).Bind(entry.updatedAt).Bind(entry.account).Next();
    const auto firstNpcBehind =
        std::ranges::partition_point(npcEntries_, [&](auto& npcEntry) { return RanksBefore(npcEntry, entry); });
    return int(higherStepsQuery.Number(0) + sameStepQuery.Number(0) + newerTiesQuery.Number(0)) +
           int(firstNpcBehind - npcEntries_.begin());
}

std::optional<LeaderboardEntry> Leaderboard::Find(int64_t accountId) {
    LeaderboardEntry entry{.account = accountId};
    // Computer-controlled entries are searched first, so they take precedence over a stored row
    // with the same account id.
    if (const auto npcEntry = std::ranges::find(npcEntries_, accountId, &LeaderboardEntry::account);
        npcEntry != npcEntries_.end()) {
        entry = *npcEntry;
    } else {
        Query query(database_, "SELECT points, updatedAt FROM ranked WHERE board = ? AND account = ?");
        if (!query.Bind(boardId_).Bind(accountId).Next()) return {};
        entry.points = query.Number(0), entry.updatedAt = query.Number(1);
    }
    entry.rank = CountEntriesBefore(entry);
    return entry;
}

std::vector<LeaderboardEntry> Leaderboard::ListAdjacentEntries(const LeaderboardEntry& start, int count,
                                                               Direction direction) {
    const bool listsHigherRanks = direction == Direction::Up;
    // Upwards, the rows are read in ascending order, so that LIMIT keeps those closest to `start`
    // and not the top of the board.
    Query query(database_, listsHigherRanks
                               ? "SELECT account, points, updatedAt FROM ranked WHERE board = ? AND"
                                 " (points, updatedAt, account) > (?, ?, ?) ORDER BY points, updatedAt, account LIMIT ?"
                               : "SELECT account, points, updatedAt FROM ranked WHERE board = ? AND"
                                 " (points, updatedAt, account) < (?, ?, ?)"
                                 " ORDER BY points DESC, updatedAt DESC, account DESC LIMIT ?");
    query.Bind(boardId_).Bind(start.points).Bind(start.updatedAt).Bind(start.account).Bind(count);
    std::vector<LeaderboardEntry> entries;
    while (query.Next()) entries.push_back({query.Number(0), query.Number(1), query.Number(2)});
    for (const LeaderboardEntry& npcEntry : npcEntries_)
        if (listsHigherRanks ? RanksBefore(npcEntry, start) : RanksBefore(start, npcEntry)) entries.push_back(npcEntry);
    std::ranges::sort(entries, RanksBefore);
    // With a count of 3, three rows and two computer-controlled entries make a surplus of 2. The
    // entries farthest from `start` are dropped: the first two when listing upwards, the last two
    // otherwise.
    const int surplusCount = std::max(int(entries.size()) - count, 0);
    if (listsHigherRanks) entries.erase(entries.begin(), entries.begin() + surplusCount);
    else entries.resize(entries.size() - size_t(surplusCount));
    return entries;
}

std::vector<LeaderboardEntry> Leaderboard::TopEntries(int count) {
    // The start only has to rank before all real entries; it isn't part of the result.
    constexpr int64_t highestValue = std::numeric_limits<int64_t>::max();
    std::vector<LeaderboardEntry> topEntries =
        ListAdjacentEntries({highestValue, highestValue, highestValue}, count, Direction::Down);
    for (size_t i = 0; i < topEntries.size(); ++i) topEntries[i].rank = int(i);
    return topEntries;
}

std::vector<LeaderboardEntry> Leaderboard::EntriesAround(int64_t accountId, int countAbove, int countBelow) {
    const auto ownEntry = Find(accountId);
    if (!ownEntry) return {};
    std::vector<LeaderboardEntry> entries = ListAdjacentEntries(*ownEntry, countAbove, Direction::Up);
    // Fewer entries than requested may exist above. With rank 7 and three entries found, numbering
    // starts at 4. This has to be calculated before the own entry is added to the list.
    const int firstRank = ownEntry->rank - int(entries.size());
    entries.push_back(*ownEntry);
    for (const LeaderboardEntry& entry : ListAdjacentEntries(*ownEntry, countBelow, Direction::Down))
        entries.push_back(entry);
    for (size_t i = 0; i < entries.size(); ++i) entries[i].rank = firstRank + int(i);
    return entries;
}

}
