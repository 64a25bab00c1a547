/*
 * Builds the calendar's cells once, refills them on each refresh and turns clicks into Receipt
 * events. RefreshCalendar stores today's unclaimed cell in selectedCalendarItem, which the
 * highlight, clicks outside the cells and the back key then use. isReceive records that today's
 * reward is claimed, and isTouchArea is false while input is blocked.
 */
#include "screens/lobby/attendance/calendar_popup.h"

#include "host/layout/layout.h"

namespace velmorine {

using Cell = CalendarItemView;

void CalendarPopup::OnAwake() {
    for (int i = 0; i < cellCount; ++i) {
        host::SceneObject& cellObject = calendar->object().AddChild(host::LoadLayout("lobby/calendar_item"));
        // The tag is the zero-based index that the cell sends with its Receipt event, so day 5 has
        // tag 4.
        cellObject.tag = i;
        auto* cell = cellObject.Get<Cell>();
        cell->BindEvent(Cell::EVENT::Receipt, [this](int index) {
            if (!isTouchArea) return;
            PlaySound(PopupSoundType::Select);
            DoEvent(EVENT::Receipt, {.number = double(index)});
        });
        calendarItems.emplace_back(cell);
    }
}

void CalendarPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    isReceive = false, isTouchArea = true;
}

void CalendarPopup::RefreshCalendar(Settings settings) {
    isReceive = false, selectedCalendarItem = {};
    containerFocus->SetActive(false), containerEffect->SetActive(false);
    const auto claimedMask = settings.animatesClaimedDays ? Cell::MASK::Changed : Cell::MASK::Check;
    for (int i = 0; i < std::ssize(calendarItems); ++i) {
        Cell& cell = *calendarItems[size_t(i)];
        const int day = i + 1;
        Cell::Param param = GetParam<Param>().calendarFunc(day);
        if (day <= settings.dayCount) {
            param.state = Cell::STATE::Enable, param.day = day, param.isPast = day < settings.today;
            const auto unclaimedMask = day == settings.today ? Cell::MASK::Today : Cell::MASK::None;
            // If today is day 5 and days 1 to 4 are claimed, those four get the claimed mask and
            // day 5 gets Today.
            param.mask = param.isReward ? claimedMask : unclaimedMask;
        }
        cell.Refresh(param);
        if (day > settings.dayCount && settings.hidesUnusedCells) cell.object().SetActive(false);
        isReceive |= day == settings.today && param.isReward;
        if (param.mask == Cell::MASK::Today) selectedCalendarItem = &cell;
    }
    // The cells need their final places in the grid first, because the highlight is moved to a
    // cell's world position.
    calendar->LayOut();
    if (selectedCalendarItem) MoveFocusTo(*selectedCalendarItem), SetVisibleContainerFocus(true);
}

void CalendarPopup::SetVisibleContainerFocus(bool visible) {
    containerFocus->SetActive(visible && selectedCalendarItem && !isReceive);
}
void CalendarPopup::MoveFocusTo(const Cell& cell) { container->SetWorldPosition(cell.object().worldPosition()); }

host::Routine CalendarPopup::PlayReceive(int index) {
    if (index < 0 || index >= std::ssize(calendarItems)) co_return;
    Cell& cell = *calendarItems[size_t(index)];
    SetVisibleContainerFocus(false);
    MoveFocusTo(cell);
    containerEffect->SetActive(true);
    PlaySound(PopupSoundType::Equip);
    cell.PlayCheckEffect();
    // Waits for the clip, so that a caller can refresh the calendar afterwards without cutting the
    // animation off.
    co_await host::Until([&cell] { return !cell.Anim().isPlaying(); });
}

bool CalendarPopup::OnClickOverride(host::SceneObject* clicked) {
    if (!isTouchArea) return false;
    if (Focused() != this) return true;
    const auto& handleDateChange = GetParam<Param>().handleDateChange;
    // After a date change the popup has been updated, so a click made on the old calendar must not
    // claim anything.
    if (handleDateChange && handleDateChange()) return false;
    if (isReceive || !selectedCalendarItem) return true;
    if (clicked == &touchArea->object()) PlaySound(PopupSoundType::Select);  // other buttons already have a sound
    DoEvent(EVENT::Receipt, {.number = double(selectedCalendarItem->object().tag)});
    return false;
}

void CalendarPopup::OnBack() {
    if (!isTouchArea) return;
    // Until today's reward is claimed, the back key acts like a click on the touch area, which
    // normally raises Receipt for today's cell.
    if (isReceive) Popup::OnBack();
    else OnClick(&touchArea->object());
}

}
