#pragma once
#include "host/canvas/ease.h"

#include <algorithm>
#include <vector>

namespace velmorine::host {

// A number that changes over time, interpolated between keyframes.
struct Curve {
    struct Key {
        float time = 0, value = 0;
    };
    std::vector<Key> keys;  // sorted by time
    Ease ease;              // how values between two keyframes are interpolated

    float length() const { return keys.empty() ? 0 : keys.back().time; }
    float At(float time) const {
        if (keys.empty()) return 0;
        const auto nextKey = std::find_if(keys.begin(), keys.end(), [&](auto& key) { return key.time > time; });
        if (nextKey == keys.begin()) return nextKey->value;
        const Key& previousKey = nextKey[-1];
        if (nextKey == keys.end()) return previousKey.value;
        return previousKey.value + (nextKey->value - previousKey.value) *
                                       ease((time - previousKey.time) / (nextKey->time - previousKey.time));
    }
};

}
