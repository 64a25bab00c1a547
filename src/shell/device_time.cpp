/*
 * Converts the host's wall clock from milliseconds to the device's local date and time.
 */
#include "shell/device_time.h"

#include "host/time/clock.h"

#include <ctime>

namespace velmorine {

DateTime DeviceTime() {
    const std::time_t now = host::Clock::wallTime() / 1000;
    std::tm localTime{};
    localtime_r(&now, &localTime);
    // tm counts years from 1900 and months from 0. A leap second, 60, becomes 59.
    return {localTime.tm_year + 1900, localTime.tm_mon + 1, localTime.tm_mday,
            localTime.tm_hour,        localTime.tm_min,     std::min(localTime.tm_sec, 59)};
}

}
