#pragma once
#include "store.h"

#include <algorithm>

namespace velmorine::server {

// Records of a recurring event, stored together under one key. Each belongs to a different occurrence, identified by
// `T::OccurrenceId()`.
//     constexpr Shelf<EventRecords<MarathonProgress>> marathonProgress{"marathon"};
// Records don't expire by date, because the clock may be wrong for a while. Instead, only the most recently written
// ones are kept.
template <class T> struct EventRecords : T {  // the base is the most recently written record
    std::vector<T> previous;
    static void VisitFields(auto& visit) { T::VisitFields(visit), visit("before", &EventRecords::previous); }

    std::vector<T> All() const {
        std::vector<T> records = previous;
        records.push_back(*this);
        return records;
    }
};

template <class T>
std::optional<T> FindEventRecord(Store& store, int64_t accountId, Shelf<EventRecords<T>> shelf, int64_t key,
                                 int64_t occurrenceId) {
    if (const auto storedRecords = store.Get(accountId, shelf, key))
        for (const T& record : storedRecords->All())
            if (record.OccurrenceId() == occurrenceId) return record;
    return {};
}

// Stores a record. If there are too many, drops the least recently written one and returns it.
template <class T>
std::optional<T> SaveEventRecord(Store& store, int64_t accountId, Shelf<EventRecords<T>> shelf, int64_t key,
                                 const T& record) {
    constexpr size_t maxPreviousRecords = 3;
    EventRecords<T> records{record, {}};
    if (const auto storedRecords = store.Get(accountId, shelf, key)) records.previous = storedRecords->All();
    std::erase_if(records.previous, [&](const T& other) { return other.OccurrenceId() == record.OccurrenceId(); });
    std::optional<T> droppedRecord;
    if (records.previous.size() > maxPreviousRecords) {
        droppedRecord = std::move(records.previous.front());
        records.previous.erase(records.previous.begin());
    }
    store.Put(accountId, shelf, key, std::move(records));
    return droppedRecord;
}

}
