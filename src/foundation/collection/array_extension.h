#pragma once
#include "foundation/math/random.h"

#include <algorithm>
#include <cstdint>
#include <span>
#include <vector>

namespace velmorine::ArrayExtension {

template <class T> void Shuffle(std::span<T> array) {
    for (int i = 0, length = array.size(); i < length; ++i)
        std::swap(array[i], array[SystemExtension::RandomRange(i, length)]);
}

template <class T> std::vector<T> ToIndexArray(T count) {  // 0, 1, 2, …
    std::vector<T> indexes(count < 1 ? 0 : static_cast<size_t>(count));
    for (size_t i = 0; i < indexes.size(); ++i) indexes[i] = static_cast<T>(i);
    return indexes;
}
template <class T> std::vector<T> ToIndexArrayWithRandom(T count) {
    auto indexes = ToIndexArray(count);
    Shuffle(std::span(indexes));
    return indexes;
}

// From countMin to countMax different numbers, in random order; endIndex is not among them.
std::vector<int32_t> ToIndexArrayAdvanced(int countMin, int countMax, int startIndex, int endIndex);

}
