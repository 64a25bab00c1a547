#pragma once
#include "engine_ext/animation.h"
#include "engine_ext/hide.h"
#include "engine_ext/transforms.h"
#include "foundation/math/random.h"
#include "host/device/device.h"

#include <optional>
#include <string_view>

namespace velmorine::EngineExtension {

inline void Quit() { host::Device::quits = true; }
inline int Random(int count) { return SystemExtension::RandomRange(0, count); }  // from 0, below `count`

// 0xRRGGBBAA, or the same in letters; none for a text that is no such number.
host::Color32 ToColor32(uint32_t colorCode);
std::optional<host::Color32> ToColor32(std::string_view hexString);

}
