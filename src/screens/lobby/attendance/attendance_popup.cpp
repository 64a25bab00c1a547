#include "screens/lobby/attendance/attendance_popup.h"

namespace velmorine {

using Item = ConsecutionItemView;

void AttendancePopup::OnPopupDidStart() {
    CalendarPopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    SetMonth(param.monthValue, param.monthText);
    Refresh(true);
}

void AttendancePopup::SetMonth(int value, const std::string& text) {
    monthValue->text = std::to_string(value), monthText->text = text;
}

void AttendancePopup::Refresh(bool isBuild) {
    const bool isReached = RefreshConsecution();
    const DateTime now = GetParam<Param>().timeFunc();
    const std::chrono::year_month_day date = now.YearMonthDay();
    const auto last = std::chrono::year_month_day_last(date.year(), std::chrono::month_day_last(date.month()));
    RefreshCalendar({int(unsigned(last.day())), now.Day(), isReached && !isBuild});
}

bool AttendancePopup::RefreshConsecution() {
    const auto& param = GetParam<Param>();
    const int count = param.consecutiveCount();
    bool isReached = false;
    for (int i = 0; i < std::ssize(consecutionItems); ++i) {
        Item& item = *consecutionItems[size_t(i)];
        auto shown = param.consecutiveFunc(i);
        item.object().SetActive(shown.has_value());
        if (!shown) continue;
        shown->state = count >= shown->day ? Item::STATE::Checked : Item::STATE::Normal;
        item.Refresh(*shown);
        isReached |= count == shown->day;
    }
    return isReached;
}

host::Routine AttendancePopup::PlayReceiveConsecution() {
    std::vector<Ref<Item>> reached;
    for (auto& item : consecutionItems)
        if (item->object().activeSelf() && item->State() == Item::STATE::Normal &&
            item->DayValue() <= GetParam<Param>().consecutiveCount())
            reached.push_back(item);
    for (auto& item : reached) item->PlayCheckEffect();
    if (!reached.empty()) PlaySound(PopupSoundType::Equip);
    co_await host::Until(
        [reached] { return std::ranges::none_of(reached, [](auto& item) { return item->Anim().playing(); }); });
}

}
