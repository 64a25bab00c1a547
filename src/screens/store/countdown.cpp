/*
 * Writes the remaining time into the text on the same object each frame until the end time has
 * passed. Nothing is shown until the server time is synced. An empty formatter marks the countdown
 * as stopped.
 */
#include "screens/store/countdown.h"

#include "basic/locale_control.h"
#include "host/canvas/text.h"
#include "shell/text_format.h"
#include "shell/time_control.h"

namespace velmorine {

std::string Countdown::FormatTimeLeft(Ticks timeLeft) {
    constexpr int daysTextId = 20403153, hoursTextId = 20403154, minutesTextId = 20403155;
    const int64_t seconds = timeLeft / std::chrono::seconds(1);
    const auto formatUnits = [](int textId, int64_t largerUnit, int64_t smallerUnit) {
        return FormatText(LocaleControl::GetString(textId), {largerUnit, smallerUnit});
    };
    // For example, 93,784 seconds give 1 day and 93784 / 3600 % 24 = 2 hours.
    if (seconds >= 86400) return formatUnits(daysTextId, seconds / 86400, seconds / 3600 % 24);
    if (seconds >= 3600) return formatUnits(hoursTextId, seconds / 3600, seconds / 60 % 60);
    return formatUnits(minutesTextId, seconds / 60, seconds % 60);
}

void Countdown::Run(DateTime endTime, std::function<void()> onExpired, Formatter formatTimeLeft) {
    endTime_ = endTime, onExpired_ = std::move(onExpired), formatTimeLeft_ = std::move(formatTimeLeft);
    if (TimeControl::IsSynced()) ShowTimeLeft();
}

// The text never goes below zero, but the returned value can be negative, which is how Update
// notices the end.
Ticks Countdown::ShowTimeLeft() {
    const Ticks timeLeft = endTime_ - TimeControl::CurrentTime();
    object().Get<host::Text>()->text = formatTimeLeft_(std::max(timeLeft, Ticks()));
    return timeLeft;
}

void Countdown::Update() {
    if (!formatTimeLeft_ || !TimeControl::IsSynced() || ShowTimeLeft() >= Ticks()) return;
    // Taken out before Stop() clears it. Calling it last lets the callback start a new countdown
    // with Run().
    const auto onExpired = std::move(onExpired_);
    Stop();
    if (onExpired) onExpired();
}

}
