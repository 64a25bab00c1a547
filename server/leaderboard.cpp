#include "leaderboard.h"

#include <algorithm>
#include <limits>

namespace velmorine::server {

using Query = Database::Query;

static bool RanksBefore(const LeaderboardEntry& l, const LeaderboardEntry& r) {
    return std::tie(l.points, l.updatedAt, l.account) > std::tie(r.points, r.updatedAt, r.account);
}

static int64_t HashOf(std::string_view board) {
    uint64_t hash = 0xCBF29CE484222325;
    for (const char character : board) hash = (hash ^ uint8_t(character)) * 0x100000001B3;
    return int64_t(hash);
}

Leaderboard::Leaderboard(Store& store, std::string_view board, std::vector<LeaderboardEntry> others)
    : database_(store.database()), board_(HashOf(board)), others_(std::move(others)) {
    std::ranges::sort(others_, RanksBefore);
}

// The table "steps" counts the players in each range of 1,000 points. To find a rank, only the rows within the player's
// own range have to be counted.
constexpr int64_t stepSize = 1000;

void Leaderboard::Prepare(Database& database) {
    std::vector<std::string> names;  // older databases contain names instead of hashes
    for (Query named(database, "SELECT DISTINCT board FROM ranked WHERE board LIKE '%/%'"); named.Next();)
        names.emplace_back(named.Text(0));
    for (const std::string& name : names)
        Query(database, "UPDATE OR IGNORE ranked SET board = ? WHERE board = ?").Bind(HashOf(name)).Bind(name).Next();
    // Deletes damaged scores. The events restore them from the players' own records.
    Query(database, "DELETE FROM ranked WHERE typeof(points) <> 'integer'").Next();
    Query(database, "DELETE FROM steps").Next();
    Query(database, "INSERT INTO steps SELECT board, points / ?, COUNT(*) FROM ranked GROUP BY 1, 2")
        .Bind(stepSize)
        .Next();
}

void Leaderboard::Put(int64_t account, int64_t points, int64_t updatedAt) {
    Query previous(database_, "SELECT points FROM ranked WHERE board = ? AND account = ?");
    if (previous.Bind(board_).Bind(account).Next())
        Query(database_, "UPDATE steps SET players = players - 1 WHERE board = ? AND step = ?")
            .Bind(board_)
            .Bind(previous.Number(0) / stepSize)
            .Next();
    Query(database_, "INSERT INTO steps VALUES (?, ?, 1) ON CONFLICT DO UPDATE SET players = players + 1")
        .Bind(board_)
        .Bind(points / stepSize)
        .Next();
    Query(database_, "INSERT OR REPLACE INTO ranked VALUES (?, ?, ?, ?)")
        .Bind(board_)
        .Bind(account)
        .Bind(points)
        .Bind(updatedAt)
        .Next();
}

void Leaderboard::Clear() {
    for (const char* table : {"DELETE FROM ranked WHERE board = ?", "DELETE FROM steps WHERE board = ?"})
        Query(database_, table).Bind(board_).Next();
}

int Leaderboard::CountBefore(const LeaderboardEntry& entry) {
    const int64_t step = entry.points / stepSize;
    Query higherSteps(database_, "SELECT SUM(players) FROM steps WHERE board = ? AND step > ?");
    higherSteps.Bind(board_).Bind(step).Next();
    Query higherInStep(database_, "SELECT COUNT(*) FROM ranked WHERE board = ? AND points > ? AND points < ?");
    higherInStep.Bind(board_).Bind(entry.points).Bind((step + 1) * stepSize).Next();
    Query newerTies(database_,
                    "SELECT COUNT(*) FROM ranked WHERE board = ? AND points = ? AND (updatedAt, account) > (?, ?)");
    newerTies.Bind(board_).Bind(entry.points).Bind(entry.updatedAt).Bind(entry.account).Next();
    const auto others = std::ranges::partition_point(others_, [&](auto& other) { return RanksBefore(other, entry); });
    return int(higherSteps.Number(0) + higherInStep.Number(0) + newerTies.Number(0)) + int(others - others_.begin());
}

std::optional<LeaderboardEntry> Leaderboard::Find(int64_t account) {
    LeaderboardEntry entry{.account = account};
    if (const auto other = std::ranges::find(others_, account, &LeaderboardEntry::account); other != others_.end()) {
        entry = *other;
    } else {
        Query query(database_, "SELECT points, updatedAt FROM ranked WHERE board = ? AND account = ?");
        if (!query.Bind(board_).Bind(account).Next()) return {};
        entry.points = query.Number(0), entry.updatedAt = query.Number(1);
    }
    entry.rank = CountBefore(entry);
    return entry;
}

std::vector<LeaderboardEntry> Leaderboard::ListAdjacent(const LeaderboardEntry& from, int count, bool isUpwards) {
    Query query(database_, isUpwards
                               ? "SELECT account, points, updatedAt FROM ranked WHERE board = ? AND"
                                 " (points, updatedAt, account) > (?, ?, ?) ORDER BY points, updatedAt, account LIMIT ?"
                               : "SELECT account, points, updatedAt FROM ranked WHERE board = ? AND"
                                 " (points, updatedAt, account) < (?, ?, ?)"
                                 " ORDER BY points DESC, updatedAt DESC, account DESC LIMIT ?");
    query.Bind(board_).Bind(from.points).Bind(from.updatedAt).Bind(from.account).Bind(count);
    std::vector<LeaderboardEntry> entries;
    while (query.Next()) entries.push_back({query.Number(0), query.Number(1), query.Number(2)});
    for (const LeaderboardEntry& other : others_)
        if (isUpwards ? RanksBefore(other, from) : RanksBefore(from, other)) entries.push_back(other);
    std::ranges::sort(entries, RanksBefore);
    const int surplus = std::max(int(entries.size()) - count, 0);
    if (isUpwards) entries.erase(entries.begin(), entries.begin() + surplus);
    else entries.resize(entries.size() - size_t(surplus));
    return entries;
}

std::vector<LeaderboardEntry> Leaderboard::Top(int count) {
    constexpr int64_t maximum = std::numeric_limits<int64_t>::max();
    std::vector<LeaderboardEntry> top = ListAdjacent({maximum, maximum, maximum}, count, false);
    for (size_t i = 0; i < top.size(); ++i) top[i].rank = int(i);
    return top;
}

std::vector<LeaderboardEntry> Leaderboard::Around(int64_t account, int above, int below) {
    const auto own = Find(account);
    if (!own) return {};
    std::vector<LeaderboardEntry> entries = ListAdjacent(*own, above, true);
    const int first = own->rank - int(entries.size());
    entries.push_back(*own);
    for (const LeaderboardEntry& entry : ListAdjacent(*own, below, false)) entries.push_back(entry);
    for (size_t i = 0; i < entries.size(); ++i) entries[i].rank = first + int(i);
    return entries;
}

}
