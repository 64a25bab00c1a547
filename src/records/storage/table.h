#pragma once
#include "records/storage/dispose_map.h"

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

namespace velmorine::network {

// What all keyed tables have in common, whatever they hold.
class Table : public IDisposable {
public:
    struct Row {
        explicit Row(int64_t key) : key(key) {}
        virtual ~Row() = default;
        const int64_t key;
        Row *next = nullptr, *previous = nullptr;  // in the order in which they were added
    };

    void Reserve(size_t count);
    bool Append(std::unique_ptr<Row> row);  // false, and gone, if the key is taken
    Row* Find(int64_t key) const;
    bool Remove(int64_t key);
    size_t Count() const { return index_.size(); }
    Row* First() const { return first_; }
    Row* Last() const { return last_; }

    std::string disposeTag;

private:
    std::vector<std::unique_ptr<Row>> rows_;  // removed ones too: somebody may still stand on them in a walk
    std::unordered_map<int64_t, Row*> index_;
    Row *first_ = nullptr, *last_ = nullptr;
};

}
