#pragma once
#include "state/profile/mission_data.h"

#include <algorithm>
#include <functional>

namespace velmorine {

// Returns how much an action adds to a mission's progress.
using MissionIncreaseFunction = std::function<int(const Mission& mission)>;

// A stable insertion sort for short lists.
template <class T, class Key> void StableSortBy(std::vector<T>& items, Key getKey) {
    const auto isBefore = [&](const T& left, const T& right) {
        return std::invoke(getKey, left) < std::invoke(getKey, right);
    };
    for (auto it = items.begin(); it != items.end(); ++it)
        std::rotate(std::upper_bound(items.begin(), it, *it, isBefore), it, std::next(it));
}

}
