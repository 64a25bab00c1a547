#include "screens/store/countdown.h"

#include "basic/locale_control.h"
#include "host/canvas/text.h"
#include "shell/text_format.h"
#include "shell/time_control.h"

namespace velmorine {

std::string Countdown::FormatTimeLeft(Ticks timeLeft) {
    constexpr int daysTextId = 20403153, hoursTextId = 20403154, minutesTextId = 20403155;
    const int64_t seconds = timeLeft / std::chrono::seconds(1);
    const auto format = [](int textCode, int64_t larger, int64_t smaller) {
        return FormatText(LocaleControl::GetString(textCode), {larger, smaller});
    };
    if (seconds >= 86400) return format(daysTextId, seconds / 86400, seconds / 3600 % 24);
    if (seconds >= 3600) return format(hoursTextId, seconds / 3600, seconds / 60 % 60);
    return format(minutesTextId, seconds / 60, seconds % 60);
}

void Countdown::Run(DateTime end, std::function<void()> onExpired, Formatter format) {
    end_ = end, onExpired_ = std::move(onExpired), format_ = std::move(format);
    if (TimeControl::IsSynced()) ShowTimeLeft();
}

Ticks Countdown::ShowTimeLeft() {
    const Ticks timeLeft = end_ - TimeControl::CurrentTime();
    object().Get<host::Text>()->text = format_(std::max(timeLeft, Ticks()));
    return timeLeft;
}

void Countdown::Update() {
    if (!format_ || !TimeControl::IsSynced() || ShowTimeLeft() >= Ticks()) return;
    const auto onExpired = std::move(onExpired_);
    Stop();
    if (onExpired) onExpired();
}

}
