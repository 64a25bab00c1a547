#pragma once
#include "foundation/collection/fast_array.h"
#include "foundation/math/random.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdint>
#include <ranges>
#include <span>
#include <string>
#include <typeinfo>
#include <vector>

namespace velmorine::ArrayExtension {

[[noreturn]] void ThrowSearchError(const char* functionSuffix, int startIdx, int endIdx, const std::string& value,
                                   const std::type_info& type);

template <class T> void CheckSearchStart(int startIdx, int endIdx, const T& value) {
    if (startIdx >= 0) return;
    std::string valueText;
    if constexpr (fmt::is_formattable<T>()) valueText = fmt::format("{}", value);
    ThrowSearchError(std::is_arithmetic_v<T> ? "" : "(CLASS)", startIdx, endIdx, valueText, typeid(T));
}
template <class Array> decltype(auto) At(const Array& array, int64_t index) {
    const int64_t size = std::ranges::ssize(array);
    if (index < 0 || index >= size) ThrowIndexError(index, size);
    return std::ranges::begin(array)[index];
}

template <class T> void Shuffle(std::span<T> array) {
    for (int i = 0, length = array.size(); i < length; ++i)
        std::swap(array[i], array[SystemExtension::RandomRange(i, length)]);
}

template <class T> std::vector<T> ToIndexArray(T count) {  // returns the numbers from 0 to count - 1
    std::vector<T> indexes(count < 1 ? 0 : static_cast<size_t>(count));
    for (size_t i = 0; i < indexes.size(); ++i) indexes[i] = static_cast<T>(i);
    return indexes;
}
template <class T> std::vector<T> ToIndexArrayWithRandom(T count) {
    auto indexes = ToIndexArray(count);
    Shuffle(std::span(indexes));
    return indexes;
}

// These functions find the first or last match from `startIdx` up to, but not including, `endIdx`. IndexOf and
// LastIndexOf return -1 if there is none. All of them throw an exception if `startIdx` is negative or if the search
// goes beyond the end of the array.
template <std::ranges::random_access_range Array>
int IndexOf(const Array& array, int startIdx, int endIdx, const std::ranges::range_value_t<Array>& value) {
    CheckSearchStart(startIdx, endIdx, value);
    for (int i = startIdx; i < endIdx; ++i)
        if (At(array, i) == value) return i;
    return -1;
}
template <std::ranges::random_access_range Array>
int LastIndexOf(const Array& array, int startIdx, int endIdx, const std::ranges::range_value_t<Array>& value) {
    CheckSearchStart(startIdx, endIdx, value);
    for (int i = endIdx - 1; i >= startIdx; --i)
        if (At(array, i) == value) return i;
    return -1;
}
template <std::ranges::random_access_range Array>
bool Contains(const Array& array, int startIdx, int endIdx, const std::ranges::range_value_t<Array>& value) {
    return IndexOf(array, startIdx, endIdx, value) >= 0;
}

template <std::ranges::random_access_range Array> auto Trim(const Array& array, int start, int count) {
    if (count < 0) ThrowIndexError(count, std::ranges::ssize(array));
    if (count > 0) At(array, start), At(array, int64_t{start} + count - 1);
    const auto first = std::ranges::begin(array) + (count ? start : 0);
    return std::vector<std::ranges::range_value_t<Array>>(first, first + count);
}

// A stable sort: equal elements keep their order. `compare(a, b)` must return a positive number if `a` belongs after
// `b`.
template <std::ranges::random_access_range List, class Compare> void InsertionSort(List&& list, Compare compare) {
    const auto listBegin = std::ranges::begin(list), listEnd = std::ranges::end(list);
    for (auto it = listBegin; it != listEnd; ++it) {
        auto insertPosition = it;
        while (insertPosition != listBegin && compare(*std::prev(insertPosition), *it) > 0) --insertPosition;
        std::rotate(insertPosition, it, std::next(it));
    }
}

// Returns between `countMin` and `countMax` different numbers from `startIndex` to `endIndex` - 1, in random order.
std::vector<int32_t> ToIndexArrayAdvanced(int countMin, int countMax, int startIndex, int endIndex);

}
