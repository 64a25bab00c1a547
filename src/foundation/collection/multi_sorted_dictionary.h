#pragma once
#include <algorithm>
#include <cstdint>
#include <iterator>
#include <map>
#include <ranges>
#include <stdexcept>
#include <vector>

namespace velmorine {

// A sorted dictionary that can store several values per key. The values of a key keep the order in which they were
// added.
template <class Key, class Value, class Compare = std::less<Key>> class MultiSortedDictionary {
public:
    using Map = std::map<Key, std::vector<Value>, Compare>;

    explicit MultiSortedDictionary(Compare compare = {}) : dict_(compare) {}

    void Add(const Key& key, Value value) { (*this)[key].push_back(std::move(value)); }
    bool Remove(const Key& key) {
        const bool wasRemoved = dict_.erase(key) > 0;
        keyChangeCount_ += wasRemoved;
        return wasRemoved;
    }
    void Clear() { dict_.clear(), ++keyChangeCount_; }
    int Count() const { return dict_.size(); }  // number of keys, not of values
    bool ContainsKey(const Key& key) const { return dict_.contains(key); }
    bool ContainsValue(const Value& value) const {
        return std::ranges::any_of(dict_, [&](auto& entry) { return std::ranges::count(entry.second, value) > 0; });
    }
    std::vector<Value>& operator[](const Key& key) {  // returns the values of a key; adds the key if it is missing
        const auto [it, isNew] = dict_.try_emplace(key);
        keyChangeCount_ += isNew;
        return it->second;
    }
    const Map& Elements() const { return dict_; }

    // A loop visits every value, together with its key. If a key is added or removed during the loop, the next step
    // throws an exception.
    struct Iterator {
        using value_type = std::pair<const Key&, const Value&>;
        using difference_type = std::ptrdiff_t;

        value_type operator*() const { return {mapIterator->first, mapIterator->second.at(valueIndex)}; }
        Iterator& operator++() {
            if (keyChangeCountAtStart != dictionary->keyChangeCount_)
                throw std::logic_error("keys were added or removed during iteration");
            if (++valueIndex == valueCount) ++mapIterator, SkipEmptyKeys();
            return *this;
        }
        void operator++(int) { ++*this; }
        bool operator==(std::default_sentinel_t) const { return valueCount == 0; }

        void SkipEmptyKeys() {
            while (mapIterator != dictionary->dict_.end() && mapIterator->second.empty()) ++mapIterator;
            valueIndex = 0, valueCount = mapIterator == dictionary->dict_.end() ? 0 : mapIterator->second.size();
        }
        const MultiSortedDictionary* dictionary;
        typename Map::const_iterator mapIterator;
        int64_t keyChangeCountAtStart;
        size_t valueIndex = 0, valueCount = 0;
    };
    Iterator begin() const {
        Iterator iterator{this, dict_.begin(), keyChangeCount_};
        iterator.SkipEmptyKeys();
        return iterator;
    }
    std::default_sentinel_t end() const { return {}; }
    auto Keys() const { return std::views::keys(dict_); }
    auto Values() const {
        return std::views::transform(*this, [](const auto& pair) -> const Value& { return pair.second; });
    }

private:
    Map dict_;
    int64_t keyChangeCount_ = 0;  // increases when keys are added or removed, so that running loops can detect it
};

}
