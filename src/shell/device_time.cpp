#include "shell/device_time.h"

#include "host/time/clock.h"

#include <ctime>

namespace velmorine {

DateTime DeviceTime() {
    const std::time_t now = host::Clock::wall() / 1000;
    std::tm date{};
    localtime_r(&now, &date);
    return {date.tm_year + 1900, date.tm_mon + 1, date.tm_mday, date.tm_hour, date.tm_min, std::min(date.tm_sec, 59)};
}

}
