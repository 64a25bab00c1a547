/*
 * Each row lives in three structures at once: a vector that owns it, a hash index for lookup and a
 * linked list for insertion order.
 */
#include "records/storage/table.h"

namespace velmorine::network {

void Table::Reserve(size_t count) { rows_.reserve(count), index_.reserve(count); }

bool Table::TryAppend(std::unique_ptr<Row> row) {
    if (!index_.emplace(row->key, row.get()).second) return false;
    row->previous = last_;
    (last_ ? last_->next : first_) = row.get();
    last_ = row.get();
    rows_.push_back(std::move(row));
    return true;
}

Table::Row* Table::Find(int64_t key) const {
    auto found = index_.find(key);
    return found == index_.end() ? nullptr : found->second;
}

// The removed row keeps its own links, so a loop standing on it can still step to the next row.
bool Table::Remove(int64_t key) {
    auto found = index_.find(key);
    if (found == index_.end()) return false;
    const Row& row = *found->second;
    (row.previous ? row.previous->next : first_) = row.next;
    (row.next ? row.next->previous : last_) = row.previous;
    index_.erase(found);
    return true;
}

}
