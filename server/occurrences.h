#pragma once
#include "store.h"

#include <algorithm>

namespace velmorine::server {

// Records of a recurring event: one per occurrence, which `T::Time()` identifies, all stored under the same key.
//     constexpr Shelf<Occurrences<MarathonProgress>> marathonProgress{"marathon"};
// Records don't expire by date, because the clock may be wrong for a while. If there are too many, the least recently
// written one is dropped.
template <class T> struct Occurrences : T {  // the base is the most recently written record
    std::vector<T> previous;
    static void VisitFields(auto& visit) { T::VisitFields(visit), visit("before", &Occurrences::previous); }

    std::vector<T> All() const {
        std::vector<T> records = previous;
        records.push_back(*this);
        return records;
    }
};

template <class T>
std::optional<T> GetOccurrence(Store& store, int64_t account, Shelf<Occurrences<T>> shelf, int64_t key, int64_t time) {
    if (const auto occurrences = store.Get(account, shelf, key))
        for (const T& record : occurrences->All())
            if (record.Time() == time) return record;
    return {};
}

// Stores a record. If there are too many, drops the least recently written one and returns it.
template <class T>
std::optional<T> PutOccurrence(Store& store, int64_t account, Shelf<Occurrences<T>> shelf, int64_t key,
                               const T& record) {
    constexpr size_t maxPrevious = 3;
    Occurrences<T> occurrences{record, {}};
    if (const auto existing = store.Get(account, shelf, key)) occurrences.previous = existing->All();
    std::erase_if(occurrences.previous, [&](const T& other) { return other.Time() == record.Time(); });
    std::optional<T> dropped;
    if (occurrences.previous.size() > maxPrevious) {
        dropped = std::move(occurrences.previous.front());
        occurrences.previous.erase(occurrences.previous.begin());
    }
    store.Put(account, shelf, key, std::move(occurrences));
    return dropped;
}

}
