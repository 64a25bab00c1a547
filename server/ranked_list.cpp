/*
 * Keeps leaderboards in two tables that must agree: `ranked` has a row per board and account, and
 * `steps` has the number of those rows in each range of points. Put changes both, Clear empties
 * both for one board, and Prepare rebuilds the counts. Reads merge the stored rows with `others_`
 * in memory, using the same order in SQL and in IsBefore. Ranks start at 0.
 */
#include "ranked_list.h"

#include <algorithm>
#include <limits>

namespace velmorine::server {

using Query = Database::Query;

// The account breaks the remaining ties, so two accounts never share a place. The ORDER BY clauses
// and row comparisons below must keep this order.
static bool IsBefore(const Ranked& l, const Ranked& r) {
    return std::tie(l.points, l.updatedAt, l.account) > std::tie(r.points, r.updatedAt, r.account);
}

// The result is the board's key in the database, so a change to this calculation would cut boards
// off from their rows. The cast makes it independent of whether char is signed.
static int64_t NumberOf(std::string_view board) {
    uint64_t number = 0xCBF29CE484222325;
    for (const char letter : board) number = (number ^ uint8_t(letter)) * 0x100000001B3;
    return int64_t(number);
}

RankedList::RankedList(Store& store, std::string_view board, std::vector<Ranked> others)
    : database_(store.database()), board_(NumberOf(board)), others_(std::move(others)) {
    std::ranges::sort(others_, IsBefore);
}

// The table "steps" counts the players in each range of 1,000 points. To find a rank, only the rows within the player's
// own range have to be counted.
constexpr int64_t stepLength = 1000;

void RankedList::Prepare(Database& database) {
    std::vector<std::string> names;  // older databases contain names instead of hashes
    // Collects the names first, so that the loop below doesn't change the table while this query
    // reads it.
    for (Query named(database, "SELECT DISTINCT board FROM ranked WHERE board LIKE '%/%'"); named.Next();)
        names.emplace_back(named.Text(0));
    for (const std::string& name : names)
        Query(database, "UPDATE OR IGNORE ranked SET board = ? WHERE board = ?").With(NumberOf(name)).With(name).Next();
    // Deletes damaged scores. They are restored when the player scores again.
    Query(database, "DELETE FROM ranked WHERE typeof(points) <> 'integer'").Next();
    // Counts from scratch after rows have been renamed or deleted, so the totals match what is
    // left.
    Query(database, "DELETE FROM steps").Next();
    Query(database, "INSERT INTO steps SELECT board, points / ?, COUNT(*) FROM ranked GROUP BY 1, 2")
        .With(stepLength)
        .Next();
}

void RankedList::Put(int64_t account, int64_t points, int64_t updatedAt) {
    // The old points must be read before they are replaced, since they tell which step loses a
    // player. Going from 2,500 to 3,100 points takes one from step 2 and adds one to step 3.
    Query before(database_, "SELECT points FROM ranked WHERE board = ? AND account = ?");
    if (before.With(board_).With(account).Next())
        Query(database_, "UPDATE steps SET players = players - 1 WHERE board = ? AND step = ?")
            .With(board_)
            .With(before.Number(0) / stepLength)
            .Next();
    Query(database_, "INSERT INTO steps VALUES (?, ?, 1) ON CONFLICT DO UPDATE SET players = players + 1")
        .With(board_)
        .With(points / stepLength)
        .Next();
    Query(database_, "INSERT OR REPLACE INTO ranked VALUES (?, ?, ?, ?)")
        .With(board_)
        .With(account)
        .With(points)
        .With(updatedAt)
        .Next();
}

void RankedList::Clear() {
    for (const char* table : {"DELETE FROM ranked WHERE board = ?", "DELETE FROM steps WHERE board = ?"})
        Query(database_, table).With(board_).Next();
}

// Adds up everyone ahead of `place`. For 2,500 points these are the totals of the steps above 2,
// the rows with 2,501 to 2,999 points, ties with a later time or higher account, and the `others_`
// in front, found by binary search in the sorted list.
int RankedList::CountBefore(const Ranked& place) {
    const int64_t step = place.points / stepLength;
    Query above(database_, "SELECT SUM(players) FROM steps WHERE board = ? AND step > ?");
    above.With(board_).With(step).Next();
    Query more(database_, "SELECT COUNT(*) FROM ranked WHERE board = ? AND points > ? AND points < ?");
    more.With(board_).With(place.points).With((step + 1) * stepLength).Next();
    Query later(database_,
                "SELECT COUNT(*) FROM ranked WHERE board = ? AND points = ? AND (updatedAt, account) > (?, ?)");
    later.With(board_).With(place.points).With(place.updatedAt).With(place.account).Next();
    const auto others = std::ranges::partition_point(others_, [&](auto& other) { return IsBefore(other, place); });
    return int(above.Number(0) + more.Number(0) + later.Number(0)) + int(others - others_.begin());
}

std::optional<Ranked> RankedList::Find(int64_t account) {
    Ranked place{.account = account};
    if (const auto other = std::ranges::find(others_, account, &Ranked::account); other != others_.end()) {
        place = *other;
    } else {
        Query query(database_, "SELECT points, updatedAt FROM ranked WHERE board = ? AND account = ?");
        if (!query.With(board_).With(account).Next()) return {};
        place.points = query.Number(0), place.updatedAt = query.Number(1);
    }
    place.rank = CountBefore(place);
    return place;
}

std::vector<Ranked> RankedList::Next(const Ranked& from, int count, bool isUpwards) {
    Query query(database_, isUpwards
                               ? "SELECT account, points, updatedAt FROM ranked WHERE board = ? AND"
                                 " (points, updatedAt, account) > (?, ?, ?) ORDER BY points, updatedAt, account LIMIT ?"
                               : "SELECT account, points, updatedAt FROM ranked WHERE board = ? AND"
                                 " (points, updatedAt, account) < (?, ?, ?)"
                                 " ORDER BY points DESC, updatedAt DESC, account DESC LIMIT ?");
    query.With(board_).With(from.points).With(from.updatedAt).With(from.account).With(count);
    std::vector<Ranked> next;
    while (query.Next()) next.push_back({query.Number(0), query.Number(1), query.Number(2)});
    for (const Ranked& other : others_)
        if (isUpwards ? IsBefore(other, from) : IsBefore(from, other)) next.push_back(other);
    std::ranges::sort(next, IsBefore);
    // Both sources together can exceed `count`. The surplus is what lies furthest from `from`: at
    // the front when going upwards, otherwise at the back. With a count of 3, 3 stored rows and 2
    // others, 2 are dropped.
    const int surplus = std::max(int(next.size()) - count, 0);
    if (isUpwards) next.erase(next.begin(), next.begin() + surplus);
    else next.resize(next.size() - size_t(surplus));
    return next;
}

std::vector<Ranked> RankedList::Top(int count) {
    constexpr int64_t most = std::numeric_limits<int64_t>::max();
    // Nothing sorts ahead of these maximum values, so the list starts at the best entry and the
    // index is the rank.
    std::vector<Ranked> top = Next({most, most, most}, count, false);
    for (size_t i = 0; i < top.size(); ++i) top[i].rank = int(i);
    return top;
}

std::vector<Ranked> RankedList::Around(int64_t account, int above, int below) {
    const auto me = Find(account);
    if (!me) return {};
    std::vector<Ranked> all = Next(*me, above, true);
    // With rank 10 and 3 entries found above, numbering starts at 7, without a count query for
    // each entry. Near the top, fewer than `above` are found, so the actual size is used.
    const int first = me->rank - int(all.size());
    all.push_back(*me);
    for (const Ranked& each : Next(*me, below, false)) all.push_back(each);
    for (size_t i = 0; i < all.size(); ++i) all[i].rank = first + int(i);
    return all;
}

}
