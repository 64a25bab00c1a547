#include "screens/store/countdown.h"

#include "basic/locale_control.h"
#include "host/canvas/text.h"
#include "shell/text_format.h"
#include "shell/time_control.h"

namespace velmorine {

std::string Countdown::OfStore(Ticks left) {
    constexpr int days = 20403153, hours = 20403154, minutes = 20403155;
    const int64_t seconds = left / std::chrono::seconds(1);
    const auto text = [](int code, int64_t first, int64_t second) {
        return FormatText(LocaleControl::GetString(code), {first, second});
    };
    if (seconds >= 86400) return text(days, seconds / 86400, seconds / 3600 % 24);
    if (seconds >= 3600) return text(hours, seconds / 3600, seconds / 60 % 60);
    return text(minutes, seconds / 60, seconds % 60);
}

void Countdown::Run(DateTime end, std::function<void()> over, Text text) {
    end_ = end, over_ = std::move(over), text_ = std::move(text);
    if (TimeControl::IsSynced()) ShowLeft();
}

Ticks Countdown::ShowLeft() {
    const Ticks left = end_ - TimeControl::CurrentTime();
    object().Get<host::Text>()->text = text_(std::max(left, Ticks()));
    return left;
}

void Countdown::Update() {
    if (!text_ || !TimeControl::IsSynced() || ShowLeft() >= Ticks()) return;
    const auto over = std::move(over_);
    Stop();
    if (over) over();
}

}
