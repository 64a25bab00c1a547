#pragma once
#include "store.h"

namespace velmorine::server {

struct Ranked {
    int64_t account = 0, points = 0, updatedAt = 0;
    int rank = 0;  // from 0
};

// A list of players by their points, as leagues and events have them. Among those with as many, who has come there
// later is before the others. It is exact and quick with hundreds of thousands of players, since they lie in a table
// with an index. A list is kept under its name, such as "marathon/3/1799938800000", until it is cleared.
//     RankedList list(visit.store, board, neighbours);
//     list.Put(visit.account.id, points, visit.now);
class RankedList {
public:
    // `others` stand among them without being kept: neighbours, who are worked out anew each time.
    RankedList(Store& store, std::string_view board, std::vector<Ranked> others = {});

    static void Prepare(Database& database);  // once, when it was opened

    void Put(int64_t account, int64_t points, int64_t updatedAt);  // instead of what the account had
    void Clear();

    std::optional<Ranked> Find(int64_t account);  // none if it is not in the list
    std::vector<Ranked> Top(int count);
    std::vector<Ranked> Around(int64_t account, int above, int below);  // with the account itself, if it is there

private:
    std::vector<Ranked> Next(const Ranked& from, int count, bool isUpwards);  // without `from`
    int CountBefore(const Ranked& place);

    Database& database_;
    const int64_t board_;         // its name as a number, which the table finds more quickly
    std::vector<Ranked> others_;  // the best first
};

}
