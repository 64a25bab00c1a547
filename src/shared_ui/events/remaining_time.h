#pragma once
#include "basic/locale_control.h"
#include "shell/text_format.h"
#include "shell/time_control.h"

namespace velmorine {

// How long something still lasts, by a text for days, hours, minutes and seconds. Its last minute counts as one.
inline std::string RemainingTime(int64_t text, DateTime end) {
    using namespace std::chrono;
    const int64_t left = (end - TimeControl::CurrentTime() + minutes(1)) / seconds(1);
    return FormatText(LocaleControl::GetString(text), {left / 86400, left / 3600 % 24, left / 60 % 60, left % 60});
}

// The same to the second, and nothing but zeros after the end.
inline std::string Countdown(int64_t text, DateTime end) {
    const int64_t left = std::max<int64_t>((end - TimeControl::CurrentTime()) / std::chrono::seconds(1), 0);
    return FormatText(LocaleControl::GetString(text), {left / 86400, left / 3600 % 24, left / 60 % 60, left % 60});
}

}
