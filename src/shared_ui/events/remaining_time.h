#pragma once
#include "basic/locale_control.h"
#include "shell/text_format.h"
#include "shell/time_control.h"

#include <algorithm>

namespace velmorine {

// Inserts days, hours, minutes and seconds into the text `textId`. Negative durations count as 0.
inline std::string FormatDuration(int64_t textId, Ticks duration) {
    const int64_t seconds = std::max<int64_t>(duration / std::chrono::seconds(1), 0);
    return FormatText(LocaleControl::GetString(textId),
                      {seconds / 86400, seconds / 3600 % 24, seconds / 60 % 60, seconds % 60});
}

// Formats the time until `endTime`. Adds a minute, because texts without seconds would otherwise show 0 minutes at the
// end. Returns an empty string while the server's time is unknown.
inline std::string FormatRemainingTime(int64_t textId, DateTime endTime) {
    return TimeControl::IsSynced()
               ? FormatDuration(textId, endTime - TimeControl::CurrentTime() + std::chrono::minutes(1))
               : "";
}

// Formats a duration as days, hours, minutes and seconds, such as "01d 02:03:04" in English.
inline std::string FormatCountdown(Ticks remaining) {
    constexpr int durationTextId = 20403227;
    return FormatDuration(durationTextId, remaining);
}
inline std::string FormatCountdown(DateTime endTime, DateTime now = TimeControl::CurrentTime()) {
    return now == DateTime::MinValue ? "" : FormatCountdown(endTime - now);
}

}
