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
std::optional<T> GetOccurrence(Store& store, int64_t accountId, Shelf<Occurrences<T>> shelf, int64_t key,
                               int64_t occurrenceTime) {
    if (const auto occurrences = store.Get(accountId, shelf, key))
        for (const T& record : occurrences->All())
            if (record.Time() == occurrenceTime) return record;
    return {};
}

// Stores a record. If there are too many, drops the least recently written one and returns it.
template <class T>
std::optional<T> PutOccurrence(Store& store, int64_t accountId, Shelf<Occurrences<T>> shelf, int64_t key,
                               const T& record) {
    constexpr size_t maxPreviousRecords = 3;
    Occurrences<T> occurrences{record, {}};
    if (const auto storedOccurrences = store.Get(accountId, shelf, key))
        occurrences.previous = storedOccurrences->All();
    std::erase_if(occurrences.previous, [&](const T& other) { return other.Time() == record.Time(); });
    std::optional<T> droppedRecord;
    if (occurrences.previous.size() > maxPreviousRecords) {
        droppedRecord = std::move(occurrences.previous.front());
        occurrences.previous.erase(occurrences.previous.begin());
    }
    store.Put(accountId, shelf, key, std::move(occurrences));
    return droppedRecord;
}

}
