/*
 * Adds a month label and streak bonuses to the calendar popup. The callbacks in its parameters
 * supply the time, the streak length and the bonuses, so each refresh reads their current values.
 * The bonus items also remember their last shown state, which tells the stamp animation which of
 * them are newly reached.
 */
#include "screens/lobby/attendance/attendance_popup.h"

namespace velmorine {

using Item = ConsecutionItemView;

void AttendancePopup::OnPopupDidStart() {
    CalendarPopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    SetMonth(param.monthValue, param.monthText);
    Refresh(/*isBuild=*/true);
}

void AttendancePopup::SetMonth(int month, const std::string& monthName) {
    monthValue->text = std::to_string(month), monthText->text = monthName;
}

void AttendancePopup::Refresh(bool isBuild) {
    const bool earnsBonus = RefreshConsecution();
    const DateTime now = GetParam<Param>().timeFunc();
    const std::chrono::year_month_day date = now.YearMonthDay();
    // Finds the length of the current month, leap years included: 29 for February 2024.
    const auto lastDay = std::chrono::year_month_day_last(date.year(), std::chrono::month_day_last(date.month()));
    RefreshCalendar({int(unsigned(lastDay.day())), now.Day(), earnsBonus && !isBuild});
}

bool AttendancePopup::RefreshConsecution() {
    const auto& param = GetParam<Param>();
    const int streakLength = param.consecutiveCount();
    bool earnsBonus = false;
    for (int i = 0; i < std::ssize(consecutionItems); ++i) {
        Item& item = *consecutionItems[size_t(i)];
        auto itemParam = param.consecutiveFunc(i);
        item.object().SetActive(itemParam.has_value());
        if (!itemParam) continue;
        // With a streak of 7, bonuses for days 3 and 7 are checked and one for day 10 is not. Only
        // the one for day 7 makes the result true.
        itemParam->state = streakLength >= itemParam->day ? Item::STATE::Checked : Item::STATE::Normal;
        item.Refresh(*itemParam);
        earnsBonus |= streakLength == itemParam->day;
    }
    return earnsBonus;
}

// Must run after the streak has been updated but before Refresh, which would mark the reached
// items as checked and leave nothing to animate.
host::Routine AttendancePopup::PlayReceiveConsecution() {
    std::vector<Ref<Item>> reachedItems;
    for (auto& item : consecutionItems)
        if (item->object().isSelfActive() && item->State() == Item::STATE::Normal &&
            item->DayValue() <= GetParam<Param>().consecutiveCount())
            reachedItems.push_back(item);
    for (auto& item : reachedItems) item->PlayCheckEffect();
    if (!reachedItems.empty()) PlaySound(PopupSoundType::Equip);
    // The lambda keeps its own copy of the items. With no items, the wait ends immediately.
    co_await host::Until([reachedItems] {
        return std::ranges::none_of(reachedItems, [](auto& item) { return item->Anim().isPlaying(); });
    });
}

}
