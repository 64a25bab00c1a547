#pragma once
#include "store.h"

#include <algorithm>

namespace velmorine::server {

// Records of something recurring, such as an event: one per occurrence, all under the same key. `T::Time()` identifies
// the occurrence.
//     constexpr Shelf<Rounds<Run>> runs{"marathon"};
// If the clock is wrong for a while, another occurrence starts, and the original one continues once the clock is
// corrected. So records never expire by date. Instead, the least recently written one is dropped if there are too many.
template <class T> struct Rounds : T {  // the base is the record written last
    std::vector<T> before;
    static void Fields(auto& f) { T::Fields(f), f("before", &Rounds::before); }

    std::vector<T> All() const {
        std::vector<T> all = before;
        all.push_back(*this);
        return all;
    }
};

template <class T>
std::optional<T> GetRound(Store& store, int64_t account, Shelf<Rounds<T>> shelf, int64_t key, int64_t time) {
    if (const auto rounds = store.Get(account, shelf, key))
        for (const T& each : rounds->All())
            if (each.Time() == time) return each;
    return {};
}

// Returns the record that was dropped, if any.
template <class T>
std::optional<T> PutRound(Store& store, int64_t account, Shelf<Rounds<T>> shelf, int64_t key, const T& record) {
    constexpr size_t mostBefore = 3;
    Rounds<T> rounds{record, {}};
    if (const auto known = store.Get(account, shelf, key)) rounds.before = known->All();
    std::erase_if(rounds.before, [&](const T& each) { return each.Time() == record.Time(); });
    std::optional<T> gone;
    if (rounds.before.size() > mostBefore) {
        gone = std::move(rounds.before.front());
        rounds.before.erase(rounds.before.begin());
    }
    store.Put(account, shelf, key, std::move(rounds));
    return gone;
}

}
