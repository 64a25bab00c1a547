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

}
