/*
 * Writes the time left until a given moment into a text, with zeros once the moment has passed.
 */
#pragma once
#include "basic/locale_control.h"
#include "host/canvas/text.h"
#include "shell/text_format.h"
#include "shell/time_control.h"

namespace velmorine {

// Days, hours, minutes and seconds, down to none.
inline void ShowTimeLeft(host::Text& text, DateTime end) {
    constexpr int format = 20403227;
    const int64_t left = std::max<int64_t>(0, (end - TimeControl::CurrentTime()) / std::chrono::seconds(1));
    // For example, 90061 seconds left give 1, 1, 1 and 1.
    text.text =
        FormatText(LocaleControl::GetString(format), {left / 86400, left / 3600 % 24, left / 60 % 60, left % 60});
}

}
