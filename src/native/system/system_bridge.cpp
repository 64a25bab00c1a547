/*
 * Reads the time in milliseconds from the chart code's platform clock.
 */
#include "native/system/system_bridge.h"

#include "native/chart/seq.h"

namespace velmorine {

uint64_t SystemBridge::MonotonicTime() { return seq::seq_platform_time_ms(); }

}
