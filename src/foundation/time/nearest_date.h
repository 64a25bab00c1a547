#pragma once
#include "foundation/time/time_extension.h"

#include <algorithm>

namespace velmorine {

// Of a time in Unix milliseconds that somebody else has written. Outside of all dates it is the first or the last one.
inline DateTime NearestDate(int64_t ms) {
    return TimeExtension::MsToDateTime(std::clamp(ms, TimeExtension::MinMs, TimeExtension::MaxMs));
}

}
