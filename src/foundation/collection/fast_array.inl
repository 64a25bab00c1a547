#include <fmt/core.h>

#include <stdexcept>

namespace velmorine {

template <class T, bool isValue> void FastArray<T, isValue>::AllocateMore() {
    if (fix_)
        throw std::overflow_error(
            fmt::format("ERROR: {}.AllocateMore() failed. capacity:{}, count:{}", className, Capacity(), Count()));
    Reserve(std::max(32, 2 * Count()));
}

template <class T, bool isValue> void FastArray<T, isValue>::Reserve(int capacity) {
    if (Capacity() >= capacity) return;
    std::vector<T> newPool(capacity);
    std::move(pool_.begin(), pool_.begin() + Count(), newPool.begin());
    pool_ = std::move(newPool);
}

template <class T, bool isValue> void FastArray<T, isValue>::Resize(int count) {
    if (count < 0) ThrowIndexError(count, Capacity());
    if (Capacity() < count) AllocateMore(), Reserve(count);
    count_ = count;
}

template <class T, bool isValue> void FastArray<T, isValue>::AddAt(T item, int index) {
    if (index < 0 || index > Count()) ThrowIndexError(index, Count());
    Add(std::move(item));
    std::rotate(pool_.begin() + index, pool_.begin() + Count() - 1, pool_.begin() + Count());
}

template <class T, bool isValue>
template <class Creator>
void FastArray<T, isValue>::Fill(int index, int count, Creator createItem) {
    CheckRange(index, count);  // throws an exception if the range exceeds the capacity
    Resize(std::max(Count(), index + count));
    for (int i = index; i < index + count; ++i) pool_[i] = createItem(i);
}

template <class T, bool isValue> void FastArray<T, isValue>::RemoveAt(int index) {
    if (index < 0 || index >= Count()) ThrowIndexError(index, Count());
    RemoveRange(index, 1);
}

template <class T, bool isValue> void FastArray<T, isValue>::RemoveRange(int start, int count) {
    if (start < 0 || start > Count())
        throw std::out_of_range(
            fmt::format("ERROR: {}.RemoveRange() failed. start idx:{}, count:{}", className, start, Count()));
    if (count < 0 || count > Count() - start) count = Count() - start;
    if (count == 0) return;
    const auto firstRemoved = pool_.begin() + start;
    if constexpr (!isValue)
        for (int i = 0; i < count; ++i) firstRemoved[i] = T();
    std::move(firstRemoved + count, pool_.begin() + Count(), firstRemoved);
    count_ -= count;
}

template <class T, bool isValue> void FastArray<T, isValue>::Purge(int capacity, int count) {
    if (capacity < 1) throw std::logic_error(fmt::format("ERROR: {}.Purge() failed. capacity:{}", className, capacity));
    pool_ = std::vector<T>(capacity);
    count_ = 0;
    Resize(count);
}

template <class T, bool isValue> int FastArray<T, isValue>::IndexOf(const T& item, int start, int count) const {
    const int end = count < 0 ? Count() : start + count;
    for (int i = start; i < end; ++i)
        if (item == (*this)[i]) return i;
    return -1;
}

template <class T, bool isValue> int FastArray<T, isValue>::LastIndexOf(const T& item, int start, int count) const {
    for (int i = (count < 0 ? Count() : start + count) - 1; i >= start; --i)
        if (item == (*this)[i]) return i;
    return -1;
}

template <class T, bool isValue>
template <class Key, class Compare>
int FastArray<T, isValue>::BinarySearch(int start, int count, const Key& key, Compare compare) const {
    while (count > 0) {
        const int half = count / 2, middle = start + half;
        const int order = compare((*this)[middle], key);
        if (order == 0) return middle;
        if (order > 0) start = middle + 1, count -= half + 1;
        else count = half;
    }
    return -1;
}

template <class T, bool isValue>
template <class Compare>
void FastArray<T, isValue>::Sort(int start, int count, Compare compare) {
    const auto items = CheckRange(start, count);
    const auto siftDown = [&](int parent, int end) {  // moves an item down the heap to its right place
        for (int child; (child = 2 * parent + 1) < end; parent = child) {
            if (child + 1 < end && compare(items[child], items[child + 1]) < 0) ++child;
            if (compare(items[parent], items[child]) >= 0) return;
            std::swap(items[parent], items[child]);
        }
    };
    // Heap sort, because std::sort can crash if `compare` is inconsistent.
    for (int parent = count / 2 - 1; parent >= 0; --parent) siftDown(parent, count);
    for (int end = count - 1; end > 0; --end) std::swap(items[0], items[end]), siftDown(0, end);
}

template <class T, bool isValue> std::vector<T> FastArray<T, isValue>::Trim(int start, int count) const {
    if (start < 0 || count < 0 || Count() - start < count)
        throw std::logic_error(fmt::format("ERROR: {}.Trim() failed. list.count:{}, start:{}, count:{}, max:{}",
                                           className, Count(), start, count, start + count));
    return {pool_.begin() + start, pool_.begin() + start + count};
}

template <class T, bool isValue> void FastArray<T, isValue>::CopyTo(std::span<T> array, int index) const {
    const int length = array.size(), available = length - index;
    if (index < 0)
        throw std::out_of_range(fmt::format("ERROR: {}.CopyTo() failed. arrayIndex is negative:{}", className, index));
    if (available <= 0)
        throw std::invalid_argument(
            fmt::format("ERROR: {}.CopyTo() failed. invalid arrayIndex:{}, array.Length:{}", className, index, length));
    if (available < Count())
        throw std::invalid_argument(fmt::format(
            "ERROR: {}.CopyTo() failed. remain array size:{}, list.Count:{}, arrayIndex:{}, array.Length:{}", className,
            available, Count(), index, length));
    std::copy_n(pool_.begin(), Count(), array.begin() + index);
}

template <class T, bool isValue>
void FastArray<T, isValue>::CopyTo(int sourceIndex, std::span<T> destination, int destinationIndex, int count) const {
    const int64_t length = destination.size(), end = int64_t{destinationIndex} + count;
    if (length < end)
        throw std::out_of_range(
            fmt::format("ERROR: {}.CopyTo() failed. out of range:dest.Length:{}, end:{})", className, length, end));
    if (destinationIndex < 0) ThrowIndexError(destinationIndex, length);
    for (int i = 0; i < count; ++i) destination[destinationIndex + i] = (*this)[sourceIndex + i];
}

}
