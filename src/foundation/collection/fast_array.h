#pragma once
#include <algorithm>
#include <span>
#include <utility>
#include <vector>

namespace velmorine {

[[noreturn]] void ThrowIndexError(int index, int size);

// A growing array for performance-critical code. Shrinking it with `Resize` keeps the elements in memory: they reappear
// if `Resize` enlarges the array again within its capacity. The Remove functions do destroy what they remove, except in
// a FastValueArray.
template <class T, bool isValue = false> class FastArray {
    static_assert(!std::is_same_v<T, bool>, "std::vector<bool> has no bool elements to refer to: use char");

public:
    FastArray() = default;  // doesn't allocate any memory yet
    explicit FastArray(int capacity) : pool_(std::max(1, capacity)) {}
    FastArray(int capacity, int count) : FastArray(capacity) { Resize(count); }
    FastArray(int capacity, std::span<const T> items) : FastArray(capacity) { AddRange(items); }
    static FastArray Cast(std::vector<T> items) {  // takes over the memory of `items`
        FastArray array;
        array.count_ = items.size();
        array.pool_ = std::move(items);
        return array;
    }
    static FastArray Copy(const FastArray& src) {  // the copy can grow even if `src` can't
        return FastArray(src.Capacity(), src.Pool().first(src.count_));
    }
    FastArray(const FastArray&) = default;
    FastArray(FastArray&& other) noexcept { *this = std::move(other); }
    FastArray& operator=(const FastArray&) = default;
    FastArray& operator=(FastArray&& other) noexcept {
        pool_ = std::move(other.pool_), count_ = std::exchange(other.count_, 0), fix_ = other.fix_;
        return *this;
    }

    int Count() const { return count_; }
    int Capacity() const { return pool_.size(); }
    bool Fix() const { return fix_; }  // whether adding an element to a full array throws an exception
    std::span<T> Pool() { return pool_; }
    std::span<const T> Pool() const { return pool_; }

    // Only checks that `index` is within the capacity, which can be larger than Count().
    T& operator[](int index) { return pool_[CheckIndex(index)]; }
    const T& operator[](int index) const { return pool_[CheckIndex(index)]; }

    void Reserve(int capacity);
    void Resize(int count);
    void Add(T item) {
        if (pool_.begin() + count_ == pool_.end()) [[unlikely]]
            AllocateMore();
        pool_[count_++] = std::move(item);
    }
    void AddAt(T item, int index);
    void AddRange(std::span<const T> items) {
        for (auto& item : items) Add(item);
    }
    void AddAtRange(std::span<const T> items, int index) {
        for (auto& item : items) AddAt(item, index++);
    }
    // Sets `count` elements, starting at `index`, to createItem(i), where `i` is the index of the element. Throws an
    // exception if the capacity is too small.
    template <class Creator> void Fill(int index, int count, Creator createItem);

    bool Remove(const T& item) {  // removes the first element that equals `item`; returns false if there is none
        const int index = IndexOf(item);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }
    void RemoveAt(int index);
    void RemoveRange(int start, int count);  // if `count` is negative or too large, removes everything from `start` on
    void Clear() { RemoveRange(0, count_); }
    void Purge(int capacity, int count = 0);  // removes all elements and allocates new memory

    // IndexOf and LastIndexOf return -1 if there is no such element. If `count` is negative, the range extends to the
    // end.
    int IndexOf(const T& item, int start = 0, int count = -1) const;
    // Searches backwards, starting at the end of the range.
    int LastIndexOf(const T& item, int start = 0, int count = -1) const;
    bool Contains(const T& item) const { return IndexOf(item) >= 0; }
    // Binary search in a sorted array. `compare(element, key)` must return 0 if they match, and a positive number if
    // the key belongs after the element. Returns -1 if there is no match.
    template <class Key, class Compare> int BinarySearch(int start, int count, const Key& key, Compare compare) const;
    template <class Key, class Compare> int BinarySearch(const Key& key, Compare compare) const {
        return BinarySearch(0, count_, key, compare);
    }

    // Sorts the elements; equal ones may change their order. `compare(a, b)` must return a positive number if `a`
    // belongs after `b`, and a negative one if it belongs before `b`.
    template <class Compare> void Sort(int start, int count, Compare compare);
    template <class Compare> void Sort(Compare compare) { Sort(0, count_, compare); }
    void Reverse() { std::ranges::reverse(Pool().first(count_)); }
    void Reverse(int start, int count) { std::ranges::reverse(CheckRange(start, count)); }

    std::vector<T> Trim(int start, int count) const;  // returns a copy of this part of the array
    void CopyTo(std::span<T> array, int index) const;
    // Can also copy elements beyond Count(), as long as they are within the capacity.
    void CopyTo(int sourceIndex, std::span<T> destination, int destinationIndex, int count) const;

    // A range-based for loop determines the number of elements once, at its start, even if the array changes during the
    // loop.
    auto begin() { return Iterator<FastArray>{this, 0}; }
    auto begin() const { return Iterator<const FastArray>{this, 0}; }
    int end() const { return count_; }

protected:
    bool fix_ = false;

private:
    static constexpr const char* className = isValue ? "FastValueArray" : "FastArray";

    template <class Array> struct Iterator {
        Array* array;
        int index;
        auto& operator*() const { return (*array)[index]; }
        void operator++() { ++index; }
        bool operator==(int end) const { return index == end; }
    };

    int CheckIndex(int index) const {
        if (static_cast<size_t>(index) >= pool_.size()) [[unlikely]]
            ThrowIndexError(index, Capacity());
        return index;
    }
    std::span<T> CheckRange(int start, int count) {
        if (count) CheckIndex(start), CheckIndex(start + count - 1), CheckIndex(count - 1);
        return count ? Pool().subspan(start, count) : std::span<T>();
    }
    [[gnu::noinline]] void AllocateMore();

    std::vector<T> pool_;  // can have more than count_ elements; the rest are unused
    size_t count_ = 0;     // not an int, which the compiler would have to reload after each write to an array of int
};
template <class T> using FastValueArray = FastArray<T, true>;

// A FastArray that never grows automatically: adding an element to a full array throws std::overflow_error.
template <class T, bool isValue = false> struct FixedArray : FastArray<T, isValue> {
    explicit FixedArray(int capacity, int count = 0) : FastArray<T, isValue>(capacity, count) { this->fix_ = true; }
};
template <class T> using FixedValueArray = FixedArray<T, true>;

}

#include "foundation/collection/fast_array.inl"
