#pragma once
#include "basic/locale_control.h"
#include "shell/text_format.h"
#include "shell/time_control.h"

#include <algorithm>

namespace velmorine {

// A time by a text for days, hours, minutes and seconds; never less than none.
inline std::string TimeText(int64_t text, Ticks time) {
    const int64_t left = std::max<int64_t>(time / std::chrono::seconds(1), 0);
    return FormatText(LocaleControl::GetString(text), {left / 86400, left / 3600 % 24, left / 60 % 60, left % 60});
}

// How long something still lasts. Its last minute counts as one. This and the next give nothing for the moment in which
// the server is asked what time it is, as when the machine has slept.
inline std::string RemainingTime(int64_t text, DateTime end) {
    return TimeControl::IsSynced() ? TimeText(text, end - TimeControl::CurrentTime() + std::chrono::minutes(1)) : "";
}

// The same to the second.
inline std::string CountdownText(Ticks left) { return TimeText(20403227, left); }
inline std::string CountdownText(DateTime end, DateTime now = TimeControl::CurrentTime()) {
    return now == DateTime::MinValue ? "" : CountdownText(end - now);
}

}
