#pragma once
#include "foundation/time/time_extension.h"

#include <algorithm>

namespace velmorine {

// Converts milliseconds since 1970 to a date. Clamps the result to the years 1970 to 9999, so that invalid data
// can't cause an exception.
inline DateTime MsToClampedDate(int64_t ms) {
    return TimeExtension::MsToDateTime(std::clamp(ms, TimeExtension::MinMs, TimeExtension::MaxMs));
}

}
