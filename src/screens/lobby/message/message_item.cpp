/*
 * Drives one row of the inbox: SetData fills it in and starts the countdown, and Update refreshes
 * the time left until the message expires. Clicks and the expiry both leave through ReportClick,
 * which passes the message's ID to the callback, so the row itself changes no message data.
 */
#include "screens/lobby/message/message_item.h"

#include "basic/locale_control.h"
#include "shell/time_control.h"

#include <fmt/format.h>

namespace velmorine {

static const char* GetMessageArtName(MessageType type) {
    switch (type) {
        case MessageType::CARD: return "icon/cards";
        case MessageType::EVENT: return "icon/event";
        case MessageType::GIFT: return "icon/gift";
        case MessageType::ATTENDANCE:
        case MessageType::ATTENDANCE_EVENT:
        case MessageType::ATTENDANCE_CONSECUTIVE: return "icon/calendar";
        default: return "icon/bell";
    }
}

void MessageItem::SetData(const Params& params, ClickedCallback callback) {
    params_ = params, clickedCallback = std::move(callback);
    const bool hasItem = params.item != ItemCategory::None;
    imageType->artName = GetMessageArtName(params.type);
    imageType->object().SetActive(!hasItem), item->object().SetActive(hasItem);
    if (hasItem) item->ShowItem(params.item, params.quantity);
    title->SetText(params.subject), sender->SetText(params.sender);
    btnReceipt->object().SetActive(params.isReceipt), btnDelete->object().SetActive(!params.isReceipt);
    isCountingDown_ = true;
    remainingTime->object().SetActive(true), expiredTime->SetActive(false);
    // A message that has already expired starts at 0 seconds instead of a negative time. Update
    // then switches the row to its expired state.
    remainingTime->text = FormatTimeLeft(std::max(params.expiredTime - TimeControl::CurrentTime(), Ticks(0)));
}

// Shows at most two units and cuts off the rest without rounding. For example, 90 seconds give 1
// minute and 30 seconds, 7,500 seconds give 2 hours and 5 minutes, and 93,784 seconds give just 1
// day.
std::string MessageItem::FormatTimeLeft(Ticks timeLeft) {
    using namespace std::chrono;
    constexpr int daysTextId = 31100007, hoursTextId = 31100008, minutesTextId = 31100009, secondsTextId = 31100010;
    const auto getUnitText = [](int textId) { return LocaleControl::GetString(textId); };
    const auto days = duration_cast<std::chrono::days>(timeLeft).count();
    const auto hours = duration_cast<std::chrono::hours>(timeLeft).count() % 24;
    const auto minutes = duration_cast<std::chrono::minutes>(timeLeft).count() % 60;
    const auto seconds = duration_cast<std::chrono::seconds>(timeLeft).count() % 60;
    if (days) return fmt::format("{}{}", days, getUnitText(daysTextId));
    if (hours) return fmt::format("{}{} {}{}", hours, getUnitText(hoursTextId), minutes, getUnitText(minutesTextId));
    if (minutes)
        return fmt::format("{}{} {}{}", minutes, getUnitText(minutesTextId), seconds, getUnitText(secondsTextId));
    return fmt::format("{}{}", seconds, getUnitText(secondsTextId));
}

void MessageItem::Update() {
    // Before the time is synced no message expires here, and the text from SetData stays.
    if (!isCountingDown_ || !TimeControl::IsSynced()) return;
    const DateTime now = TimeControl::CurrentTime();
    if (now < params_.expiredTime) {
        remainingTime->text = FormatTimeLeft(params_.expiredTime - now);
        return;
    }
    // Cleared before the report for two reasons: the expiry is reported only once, and the
    // callback may call SetData on this row, which starts a new countdown that a later reset would
    // stop.
    isCountingDown_ = false;
    remainingTime->object().SetActive(false), expiredTime->SetActive(true);
    ReportClick(BUTTON_TYPE::Delete);
}

void MessageItem::ReportClick(BUTTON_TYPE button) {
    const auto callback = clickedCallback;  // copied, because the call may replace `clickedCallback`
    if (callback) callback(params_.objectId, button);
}

}
