#pragma once
#include "state/profile/mission_data.h"

#include <algorithm>
#include <functional>

namespace velmorine {

// Returns how far an action advances a mission.
using MissionAmount = std::function<int(const Mission& mission)>;

// A stable insertion sort for short lists.
template <class T, class Key> void StableSortBy(std::vector<T>& items, Key key) {
    const auto isBefore = [&](const T& a, const T& b) { return std::invoke(key, a) < std::invoke(key, b); };
    for (auto item = items.begin(); item != items.end(); ++item)
        std::rotate(std::upper_bound(items.begin(), item, *item, isBefore), item, std::next(item));
}

}
