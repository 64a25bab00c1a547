#pragma once
#include "records/storage/dispose_map.h"

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

namespace velmorine::network {

// The part of Storage that doesn't depend on its template arguments: a list of rows, indexed by key.
class Table : public IDisposable {
public:
    struct Row {
        explicit Row(int64_t key) : key(key) {}
        virtual ~Row() = default;
        const int64_t key;
        Row *next = nullptr, *previous = nullptr;  // in insertion order
    };

    void Reserve(size_t count);
    bool TryAppend(std::unique_ptr<Row> row);  // returns false and deletes the row if its key already exists
    Row* Find(int64_t key) const;
    bool Remove(int64_t key);
    size_t Count() const { return index_.size(); }
    Row* First() const { return first_; }
    Row* Last() const { return last_; }

    std::string disposeTag;

private:
    std::vector<std::unique_ptr<Row>> rows_;  // includes removed rows, because a loop may still be using them
    std::unordered_map<int64_t, Row*> index_;
    Row *first_ = nullptr, *last_ = nullptr;
};

}
