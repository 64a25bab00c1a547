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
        const auto next = std::find_if(keys.begin(), keys.end(), [&](auto& key) { return key.time > time; });
        if (next == keys.begin()) return next->value;
        const Key& before = next[-1];
        if (next == keys.end()) return before.value;
        return before.value + (next->value - before.value) * ease((time - before.time) / (next->time - before.time));
    }
};

}
