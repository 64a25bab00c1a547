#pragma once
#include "foundation/time/time_extension.h"

#include <algorithm>

namespace velmorine {

// Converts Unix milliseconds from an external source to a date. Values outside the years 1970 to 9999 are clamped.
inline DateTime MsToClampedDate(int64_t ms) {
    return TimeExtension::MsToDateTime(std::clamp(ms, TimeExtension::MinMs, TimeExtension::MaxMs));
}

}
