#pragma once
#include "foundation/collection/fast_array.h"

#include <fmt/core.h>

#include <functional>
#include <memory>
#include <stdexcept>

namespace velmorine {

// A pool with a limited number of reusable objects. `Alloc` returns an unused object, which may still have the values
// of its last use, or creates a new one.
template <class T> class FixedPool {
public:
    using TAllocator = std::function<std::unique_ptr<T>(FixedPool&)>;
    TAllocator Allocator;

    explicit FixedPool(int capacity) : FixedPool(ValidateTag(), capacity, 0) {}
    FixedPool(int capacity, int reserveCount, TAllocator allocator) : FixedPool(ValidateTag(), capacity, reserveCount) {
        Allocator = std::move(allocator);
        ReserveAdd(reserveCount);
    }

    int Capacity() const { return usedObjects_.Capacity(); }
    // The number of existing objects, including unused ones.
    int AllocCount() const { return allObjects_.size(); }
    int FreeCount() const { return freeObjects_.Count(); }
    int Count() const { return usedObjects_.Count(); }
    T& operator[](int index) const {
        if (index < 0 || index >= Count()) ThrowIndexError(index, Count());
        return *usedObjects_[index];
    }
    const FixedArray<T*>& Pool() const { return usedObjects_; }  // the objects in use

    T& Alloc() {
        if (Count() >= Capacity())
            Throw<std::overflow_error>("FixedPool.Add() failed. capacity = {}, count = {}", Capacity(), Count());
        return AllocAt(Count());
    }
    T& AllocAt(int index) {
        if (index < 0 || index > Count())
            Throw<std::out_of_range>("FixedPool.AddAt() failed. idx = {}, count = {}", index, Count());
        if (Count() >= Capacity())
            Throw<std::overflow_error>("FixedPool.AddAt() failed. capacity = {}, count = {}", Capacity(), Count());
        if (FreeCount() == 0) ReserveAdd(1);
        T* object = freeObjects_[FreeCount() - 1];
        freeObjects_.Resize(FreeCount() - 1);
        usedObjects_.AddAt(object, index);
        return *object;
    }
    void ReserveAdd(int reserveCount) {
        if (AllocCount() + reserveCount > Capacity())
            Throw<std::overflow_error>(
                "FixedPool.ReserveAdd() failed. capacity = {}, alloc count = {}, add count = {}, "
                "alloc count + add count = {}",
                Capacity(), AllocCount(), reserveCount, AllocCount() + reserveCount);
        if (!Allocator) Throw<std::logic_error>("FixedPool.ReserveAdd() failed. the allocator is null");
        std::vector<std::unique_ptr<T>> newObjects;
        for (int i = 0; i < reserveCount; ++i) newObjects.push_back(Allocator(*this));
        for (auto& object : newObjects) freeObjects_.Add(object.get()), allObjects_.push_back(std::move(object));
    }
    void ReserveAddSafe(int reserveCount) { ReserveAdd(std::min(reserveCount, Capacity() - AllocCount())); }

    bool Remove(const T& item) {
        const int index = IndexOf(item);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }
    void RemoveAt(int index) {
        if (index < 0 || index >= Count())
            Throw<std::out_of_range>("FixedPool.RemoveAt() failed. idx = {}, count = {}", index, Count());
        RemoveRange(index, 1);
    }
    void RemoveRange(int start, int count) {
        if (count == 0) return;
        if (start < 0 || count < 0 || start >= Count() || count > Count() - start)
            Throw<std::out_of_range>("FixedPool.RemoveRange() failed. start idx = {}, end idx = {}, count = {}", start,
                                     start + count, Count());
        freeObjects_.AddRange(usedObjects_.Pool().subspan(start, count));
        usedObjects_.RemoveRange(start, count);
    }
    void Clear() { RemoveRange(0, Count()); }
    void Purge() {  // destroys all objects, even those in use
        usedObjects_.Clear(), freeObjects_.Clear(), allObjects_.clear();
    }

    // These functions look for the object itself, not for one with an equal value. IndexOf and LastIndexOf return -1 if
    // they don't find it.
    int IndexOf(const T& item, int start = 0) const { return IndexOf(item, start, CountFrom(start, "IndexOf")); }
    int IndexOf(const T& item, int start, int count) const {
        return usedObjects_.IndexOf(const_cast<T*>(&item), start, count);
    }
    int LastIndexOf(const T& item, int start = 0) const {  // searches backwards from the end
        return LastIndexOf(item, start, CountFrom(start, "LastIndexOf"));
    }
    int LastIndexOf(const T& item, int start, int count) const {
        return usedObjects_.LastIndexOf(const_cast<T*>(&item), start, count);
    }
    bool Contains(const T& item) const { return IndexOf(item) >= 0; }

    // `compare(object, key)` must return 0 if they match, and a positive number if the key belongs after the object.
    template <class Key, class Compare> int BinarySearch(int start, int count, const Key& key, Compare compare) const {
        CheckRange(start, count);
        return usedObjects_.BinarySearch(start, count, key,
                                         [&](const T* item, const Key& key) { return compare(*item, key); });
    }
    template <class Key, class Compare> int BinarySearch(const Key& key, Compare compare) const {
        return BinarySearch(0, Count(), key, compare);
    }
    template <class Compare> void Sort(int start, int count, Compare compare) {
        CheckRange(start, count);
        usedObjects_.Sort(start, count, [&](const T* a, const T* b) { return compare(*a, *b); });
    }
    template <class Compare> void Sort(Compare compare) { Sort(0, Count(), compare); }
    void Reverse() { usedObjects_.Reverse(); }
    void Reverse(int start, int count) {
        CheckRange(start, count);
        usedObjects_.Reverse(start, count);
    }
    std::vector<T*> Trim() const { return usedObjects_.Trim(0, Count()); }  // returns a list of the objects in use

    // A range-based for loop visits the objects in use. Adding or removing objects at or before the current position
    // can make it repeat or skip one.
    auto begin() const { return Iterator{this, 0}; }
    auto end() const { return std::default_sentinel; }

private:
    struct ValidateTag {};
    FixedPool(ValidateTag, int capacity, int reserveCount) : usedObjects_(capacity), freeObjects_(capacity) {
        if (capacity < 1 || reserveCount < 0)
            Throw<std::logic_error>("new FixedPool create failed. invalid param. capacity = {}, reserveCount = {}",
                                    capacity, reserveCount);
        if (capacity < reserveCount)
            Throw<std::logic_error>(
                "new FixedPool create failed. capacity < reserveCount. capacity = {}, reserveCount = {}", capacity,
                reserveCount);
    }
    struct Iterator {
        const FixedPool* pool;
        int index;
        T& operator*() const { return (*pool)[index]; }
        void operator++() { ++index; }
        bool operator==(std::default_sentinel_t) const { return index >= pool->Count(); }
    };
    int CountFrom(int start, const char* functionName) const {
        if (start > Count())
            Throw<std::out_of_range>("FixedPool.{}(startIdx) failed. start idx = {}, count = {}", functionName, start,
                                     Count());
        return Count() - start;
    }
    // Throws an exception if the range extends beyond the objects in use.
    void CheckRange(int start, int count) const {
        if (start < 0 || count < 0 || start > Count() - count) ThrowIndexError(start, Count());
    }
    template <class Error, class... N> [[noreturn]] static void Throw(fmt::format_string<N...> text, N... numbers) {
        throw Error("ERROR: " + fmt::format(text, std::move(numbers)...));
    }

    std::vector<std::unique_ptr<T>> allObjects_;
    FixedArray<T*> usedObjects_, freeObjects_;
};

}
