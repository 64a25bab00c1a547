/*
 * Fetches the list of events and handles those not yet marked as provided, one after another. For
 * each, a request is sent first, then the images are loaded and a popup opens with cells built by
 * MakeCellParam. Clicks go to OnClickedItem, which shows the rewards and, for today's cell, plays
 * the stamp. The routines and cells share one EventCalendar, so setting provided in TakeReward
 * changes what later refreshes draw.
 */
#include "screens/lobby/attendance/event_attendance_presenter.h"

#include "basic/urls_control.h"
#include "foundation/time/clamped_date.h"
#include "masterdata/preload_control.h"
#include "screens/lobby/attendance/attendance_presenter.h"
#include "screens/lobby/attendance/attendance_reward_popup.h"
#include "shared_ui/events/remaining_time.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shell/overlay/loading_indicator.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

constexpr int eventAttendanceTextId = 7040, eventRewardTextId = 7041;

// The player's progress in an event's attendance calendar.
struct EventCalendar {
    int eventNo = 0, eventDays = 0;  // `eventDays`: number of days attended before today
    bool provided = false;

    const AttendanceEventDay* FindDay(int day) const {  // `day` is one-based; returns null if there is no such day
        return AttendanceEventDataWrapper::GetDaysData(int16_t(eventNo), day - 1);
    }
};
using EventCalendarRef = std::shared_ptr<EventCalendar>;

CalendarItemView::Param MakeCellParam(const EventCalendar& calendar, int day) {
    CalendarItemView::Param param;
    // provided counts as 0 or 1: with eventDays at 4, days 1 to 4 are claimed, and day 5 joins
    // them once provided is set.
    param.isReward = day <= calendar.eventDays + calendar.provided;
    const AttendanceEventDay* dayData = calendar.FindDay(day);
    if (!dayData || dayData->Products.empty()) return param;
    // A cell shows one icon, so the first product stands for the whole day. OnClickedItem can list
    // the others.
    const AttendanceProduct& firstProduct = dayData->Products[0];
    param.iconType = firstProduct.IconType, param.iconDownloadPath = firstProduct.IconPath(),
    param.iconQuantity = firstProduct.Quantity;
    param.productText = dayData->IconText(), param.productTextColor = dayData->IconTextColor;
    return param;
}

host::Routine TakeReward(EventCalendarRef calendar, int day) {
    const AttendanceEventDay* dayData = calendar->FindDay(day);
    ProvidePresenter::AddParam(ProvidePresenter::ViewType::All);
    // Turns the closing callback into something this routine can await.
    Answer<bool> isClosed;
    ProvidePresenter::OpenEventAttendance([setClosed = isClosed.MakeCallback()] { setClosed(true); },
                                          AttendanceControl::EventTag(calendar->eventNo, day),
                                          dayData ? dayData->VoiceURL() : WWWFile::DownloadPath());
    co_await isClosed;
    // Set after the reward screen closes, so that the next refresh draws today as claimed.
    calendar->provided = true;
}

// Shows the rewards for the clicked day. Today's rewards were claimed before the popup opened, so they only need to be
// shown.
host::Routine OnClickedItem(Ref<EventAttendancePopup> popup, EventCalendarRef calendar, int dayIndex) {
    // Lives until the routine ends, so the calendar ignores further clicks while the rewards or
    // the animation are showing.
    const CalendarPopup::InputBlocker inputBlocker(*popup);
    popup->SetVisibleContainerFocus(false);
    const int day = dayIndex + 1;
    const bool isToday = day == calendar->eventDays + 1 && !calendar->provided;
    const AttendanceEventDay* dayData = calendar->FindDay(day);
    // A single product for today skips this popup, because TakeReward opens a reward screen
    // anyway. Several products, or those of another day, are listed here first.
    if (dayData && (dayData->Products.size() > 1 || !isToday))
        co_await AttendanceRewardPopup::Open(dayData->Products, dayData->popupMessage(), eventRewardTextId);
    // Other days have nothing to claim, so just the highlight is restored.
    if (!isToday) co_return popup->SetVisibleContainerFocus(true);
    co_await TakeReward(calendar, day);
    co_await popup->PlayReceive(dayIndex);
    popup->Refresh();
}

host::Routine Preload(const AttendanceEvent* event, const AttendanceControl::AttendanceEventItems* items) {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    constexpr auto preloadKey = "EventAttendance";
    PreloadControl::AddDownloadPath(preloadKey, event->EventImagePath());
    if (items)
        for (const AttendanceEventDay* day : items->DaysDatas)
            for (const AttendanceProduct& product : day->Products)
                PreloadControl::AddDownloadPath(preloadKey, product.IconPath());
    co_await PreloadControl::PreloadTexture(preloadKey);
}

host::Routine OpenEventAttendancePopup(EventCalendarRef calendar) {
    int responseCode = 0;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await AttendanceControl::CheckEventAttendance(calendar->eventNo);
    }
    // A failed request skips this event, and Run goes on with the next one.
    if (responseCode != ResponseCode::OK) co_return;
    const AttendanceEvent* event = AttendanceEventDataWrapper::GetData(int16_t(calendar->eventNo));
    if (!event)
        co_return co_await TakeReward(calendar, calendar->eventDays + 1);  // no calendar to show, only the reward
    co_await Preload(event, AttendanceControl::FindEventItems(calendar->eventNo));
    EventAttendancePopup::Param param;
    param.recycle = false;  // destroys the popup as soon as it closes, which cancels its routines
    param.totalDays = event->Days(), param.nowDays = calendar->eventDays,
    param.eventImagePath = event->EventImagePath();
    if (event->data.timeEndAt) param.endTime = MsToClampedDate(*event->data.timeEndAt);
    // Captures the shared pointer by value, which keeps the calendar alive and lets the cells see
    // changes to provided.
    param.calendarFunc = [calendar](int day) { return MakeCellParam(*calendar, day); };
    co_await velmorine::Show<EventAttendancePopup>(
        param, eventAttendanceTextId, [calendar](EventAttendancePopup& popup) {
            popup.BindEvent(CalendarPopup::EVENT::Receipt, [&popup, calendar](int dayIndex) {
                popup.Start(OnClickedItem(&popup, calendar, dayIndex));
            });
        });
}

}

void EventAttendancePopup::OnPopupDidStart() {
    CalendarPopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    constexpr int daysPerRow = 7, unusedHeight = 96;
    // Seven days fit in one row, so the contents become 96 lower; an eighth day needs a second row
    // and the full height.
    const bool isOneRow = param.totalDays <= daysPerRow;
    SetContentsHeight(ContentsDefaultHeight() - (isOneRow ? unusedHeight : 0));
    URLsControl::SetCdnTexture(eventImage, param.eventImagePath);
    // Events without an end time have no countdown, and Update then leaves its text alone.
    remaining->SetActive(param.endTime.has_value());
    Refresh();
}

void EventAttendancePopup::Update() {
    CalendarPopup::Update();
    if (const auto& end = GetParam<Param>().endTime) remainingTime->text = FormatCountdown(*end);
}

// Queues an event that Run moves into its list at the start of a round, even if it is added while
// Run is waiting for a popup.
void EventAttendancePresenter::AddParam(int eventNo, int eventDays, bool acceptance) {
    AttendanceControl::pendingEvents.push_back({int16_t(eventNo), int16_t(eventDays), acceptance});
}

host::Routine EventAttendancePresenter::Run() {
    int responseCode = 0;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await AttendanceControl::GetEventAttendanceList();
    }
    if (responseCode != ResponseCode::OK) {
        co_await AttendancePresenter::OpenExceptionPopup();
        co_return CloseWithoutResult();
    }
    auto& events = AttendanceControl::eventAttendanceList;
    // Uses an index because the list can grow between rounds, which could invalidate iterators.
    // Each round empties the queue into the list, so events added meanwhile still get their turn
    // and no queued entry is moved twice.
    for (size_t i = 0;; ++i) {
        std::ranges::move(std::exchange(AttendanceControl::pendingEvents, {}), std::back_inserter(events));
        if (i >= events.size()) break;
        const auto calendar = std::make_shared<EventCalendar>(events[i].attendanceCode, events[i].attendanceCount);
        if (!events[i].provided) co_await OpenEventAttendancePopup(calendar);
    }
    Close(true);
}

}
