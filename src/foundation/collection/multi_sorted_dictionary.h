#pragma once
#include <algorithm>
#include <map>
#include <vector>

namespace velmorine {

// Sorted keys, each with its values in the order in which they came.
template <class Key, class Value, class Compare = std::less<Key>> class MultiSortedDictionary {
public:
    using Map = std::map<Key, std::vector<Value>, Compare>;

    explicit MultiSortedDictionary(Compare compare = {}) : dict_(compare) {}

    void Add(const Key& key, Value value) { dict_[key].push_back(std::move(value)); }
    bool Remove(const Key& key) { return dict_.erase(key) > 0; }
    void Clear() { dict_.clear(); }
    int Count() const { return dict_.size(); }  // of keys
    bool ContainsKey(const Key& key) const { return dict_.contains(key); }
    bool ContainsValue(const Value& value) const {
        return std::ranges::any_of(dict_, [&](auto& entry) { return std::ranges::count(entry.second, value) > 0; });
    }
    std::vector<Value>& operator[](const Key& key) { return dict_[key]; }  // makes the key if need be
    const Map& Elements() const { return dict_; }                          // to walk it

private:
    Map dict_;
};

}
