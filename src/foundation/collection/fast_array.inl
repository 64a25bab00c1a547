#include <fmt/core.h>

#include <stdexcept>

namespace velmorine {

template <class T, bool isValue> void FastArray<T, isValue>::AllocateMore() {
    if (fix_)
        throw std::overflow_error(
            fmt::format("ERROR: {}.AllocateMore() failed. capacity:{}, count:{}", name, Capacity(), Count()));
    Reserve(std::max(32, 2 * Count()));
}

template <class T, bool isValue> void FastArray<T, isValue>::Reserve(int capacity) {
    if (Capacity() >= capacity) return;
    std::vector<T> grown(capacity);
    std::move(pool_.begin(), pool_.begin() + Count(), grown.begin());
    pool_ = std::move(grown);
}

template <class T, bool isValue> void FastArray<T, isValue>::Resize(int count) {
    if (count < 0) ThrowSlotError(count, Capacity());
    if (Capacity() < count) AllocateMore(), Reserve(count);
    count_ = count;
}

template <class T, bool isValue> void FastArray<T, isValue>::AddAt(T item, int index) {
    if (index < 0 || index > Count()) ThrowSlotError(index, Count());
    Add(std::move(item));
    std::rotate(pool_.begin() + index, pool_.begin() + Count() - 1, pool_.begin() + Count());
}

template <class T, bool isValue>
template <class Creator>
void FastArray<T, isValue>::Fill(int index, int count, Creator creator) {
    Range(index, count);  // throws if the range exceeds the capacity
    Resize(std::max(Count(), index + count));
    for (int i = index; i < index + count; ++i) pool_[i] = creator(i);
}

template <class T, bool isValue> void FastArray<T, isValue>::RemoveAt(int index) {
    if (index < 0 || index >= Count()) ThrowSlotError(index, Count());
    RemoveRange(index, 1);
}

template <class T, bool isValue> void FastArray<T, isValue>::RemoveRange(int start, int count) {
    if (start < 0 || start > Count())
        throw std::out_of_range(
            fmt::format("ERROR: {}.RemoveRange() failed. start idx:{}, count:{}", name, start, Count()));
    if (count < 0 || count > Count() - start) count = Count() - start;
    if (count == 0) return;
    const auto at = pool_.begin() + start;
    if constexpr (!isValue)
        for (int i = 0; i < count; ++i) at[i] = T();
    std::move(at + count, pool_.begin() + Count(), at);
    count_ -= count;
}

template <class T, bool isValue> void FastArray<T, isValue>::Purge(int capacity, int count) {
    if (capacity < 1) throw std::logic_error(fmt::format("ERROR: {}.Purge() failed. capacity:{}", name, capacity));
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
template <class Key, class Comparison>
int FastArray<T, isValue>::BinarySearch(int start, int count, const Key& key, Comparison comparison) const {
    while (count > 0) {
        const int half = count / 2, middle = start + half;
        const int order = comparison((*this)[middle], key);
        if (order == 0) return middle;
        if (order > 0) start = middle + 1, count -= half + 1;
        else count = half;
    }
    return -1;
}

template <class T, bool isValue>
template <class Comparison>
void FastArray<T, isValue>::Sort(int start, int count, Comparison comparison) {
    const auto items = Range(start, count);
    const auto sink = [&](int at, int end) {  // moves an item down the heap until no child belongs after it
        for (int child; (child = 2 * at + 1) < end; at = child) {
            if (child + 1 < end && comparison(items[child], items[child + 1]) < 0) ++child;
            if (comparison(items[at], items[child]) >= 0) return;
            std::swap(items[at], items[child]);
        }
    };
    // Heap sort, because std::sort may read outside the range if the comparison is inconsistent.
    for (int at = count / 2 - 1; at >= 0; --at) sink(at, count);
    for (int end = count - 1; end > 0; --end) std::swap(items[0], items[end]), sink(0, end);
}

template <class T, bool isValue> std::vector<T> FastArray<T, isValue>::Trim(int start, int count) const {
    if (start < 0 || count < 0 || Count() - start < count)
        throw std::logic_error(fmt::format("ERROR: {}.Trim() failed. list.count:{}, start:{}, count:{}, max:{}", name,
                                           Count(), start, count, start + count));
    return {pool_.begin() + start, pool_.begin() + start + count};
}

template <class T, bool isValue> void FastArray<T, isValue>::CopyTo(std::span<T> array, int index) const {
    const int length = array.size(), room = length - index;
    if (index < 0)
        throw std::out_of_range(fmt::format("ERROR: {}.CopyTo() failed. arrayIndex is negative:{}", name, index));
    if (room <= 0)
        throw std::invalid_argument(
            fmt::format("ERROR: {}.CopyTo() failed. invalid arrayIndex:{}, array.Length:{}", name, index, length));
    if (room < Count())
        throw std::invalid_argument(fmt::format(
            "ERROR: {}.CopyTo() failed. remain array size:{}, list.Count:{}, arrayIndex:{}, array.Length:{}", name,
            room, Count(), index, length));
    std::copy_n(pool_.begin(), Count(), array.begin() + index);
}

template <class T, bool isValue>
void FastArray<T, isValue>::CopyTo(int sourceIndex, std::span<T> destination, int destinationIndex, int count) const {
    const int64_t length = destination.size(), end = int64_t{destinationIndex} + count;
    if (length < end)
        throw std::out_of_range(
            fmt::format("ERROR: {}.CopyTo() failed. out of range:dest.Length:{}, end:{})", name, length, end));
    if (destinationIndex < 0) ThrowSlotError(destinationIndex, length);
    for (int i = 0; i < count; ++i) destination[destinationIndex + i] = (*this)[sourceIndex + i];
}

}
