#pragma once
#include "store.h"

#include <algorithm>

namespace velmorine::server {

// What is kept of something that comes again and again, such as an event or a week: a record for each time, all under
// one number. `T::Time()` tells one from the others.
//     constexpr Shelf<Rounds<Run>> runs{"marathon"};
// A machine whose clock was wrong for a while has begun another one meanwhile; when it is right again, the old one goes
// on. So nothing is dropped for its date: of many, those go that were written first.
template <class T> struct Rounds : T {  // the one that was written last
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

// Returns the one that had to go.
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
