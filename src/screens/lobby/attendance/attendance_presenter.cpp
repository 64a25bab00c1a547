/*
 * Runs the daily attendance flow: it loads the calendar, opens the popup if today's reward is
 * unclaimed, and handles clicks on its days. The popup reads its contents through callbacks on the
 * shared attendance state, so a routine that changes this state must refresh the popup afterwards.
 * Before a click is handled, the current date is compared with the last open time, and a new date
 * updates the calendar instead of claiming a reward. When loading fails, the game restarts and the
 * calling routine stops.
 */
#include "screens/lobby/attendance/attendance_presenter.h"

#include "masterdata/preload_control.h"
#include "screens/lobby/attendance/attendance_reward_popup.h"
#include "shared_ui/common_popups.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/system_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

constexpr int newMonthTextId = 6027, newDayTextId = 6028, attendanceFailedTextId = 6032, attendanceTextId = 6026;
constexpr auto dailyRewardTag = "attendanceReward";

void UpdateDisplayLists() {
    AttendanceDataWrapper::UpdateDisplayList(), AttendanceConsecutiveDataWrapper::UpdateDisplayList();
}

// Loads this month's calendar. On failure, shows an error message, restarts the game and returns false.
host::Async<bool> LoadAttendance() {
    int responseCode = 0;
    {
        // The inner block releases the indicator before an error message can open.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await AttendanceControl::GetAttendanceInfo();
    }
    if (responseCode != ResponseCode::OK) co_await AttendancePresenter::OpenExceptionPopup();
    co_return responseCode == ResponseCode::OK;
}

// Days count from 1. The claimed state is set before the check for reward data, so a day without
// such data still carries it.
CalendarItemView::Param MakeDayParam(int day) {
    CalendarItemView::Param param;
    const auto* item = AttendanceControl::Find(day);
    if (!item) return param;
    param.isReward = item->IsTakeReward;
    if (!item->Data) return param;
    param.iconType = item->Data->PackageIconType, param.iconDownloadPath = item->Data->PackageIconPath();
    param.iconQuantity = item->Data->PackageQuantity, param.productText = item->Data->IconText();
    param.productTextColor = item->Data->IconTextColor;
    return param;
}

// An empty result makes the popup hide the bonus item at this index.
std::optional<ConsecutionItemView::Param> MakeConsecutionParam(int index) {
    const auto* bonus = AttendanceConsecutiveDataWrapper::GetDisplayData(size_t(index));
    if (!bonus) return {};
    ConsecutionItemView::Param param{.day = bonus->Consecutive()};
    param.iconType = bonus->Product.IconType, param.iconDownloadPath = bonus->Product.IconPath();
    param.iconQuantity = bonus->Product.Quantity, param.productTextColor = bonus->IconTextColor;
    return param;
}

// Tells the player that the date has changed, then updates the calendar.
host::Routine HandleNewDate(Ref<AttendancePopup> popup) {
    // The blocker lives in the coroutine's frame, so it lasts through all the waits below and is
    // released on every way out.
    const CalendarPopup::InputBlocker inputBlocker(*popup);
    const bool isNewMonth = TimeControl::CurrentTime().Month() != AttendanceControl::LastOpenTime.Month();
    co_await CommonPopups::OpenNotice1BtnPopup(isNewMonth ? newMonthTextId : newDayTextId);
    if (isNewMonth) {
        // The display lists depend on the month, so they are updated before the new month is
        // loaded and drawn. Within the same month, the loaded calendar is kept.
        UpdateDisplayLists();
        if (!co_await LoadAttendance()) co_return;
    }
    const DateTime now = TimeControl::CurrentTime();
    // IsNewDate compares against this time, so storing it ends the date change. If loading fails,
    // the routine has already returned and the old time stays.
    AttendanceControl::LastOpenTime = now;
    popup->SetMonth(now.Month(), AttendanceControl::GetMonthText(now.Month()));
    // A new month counts as a fresh build, so the calendar isn't told that a bonus is being
    // earned.
    popup->Refresh(isNewMonth);
}

bool IsNewDate() { return TimeControl::CurrentTime().Date() != AttendanceControl::LastOpenTime.Date(); }

// Claims today's reward on the server, shows it, reloads the calendar and only then plays the
// stamp animations. Each failure ends the routine early, because the game is restarting.
host::Routine TakeReward(Ref<AttendancePopup> popup, int dayIndex) {
    int responseCode = 0;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await AttendanceControl::CheckAttendance(dailyRewardTag);
    }
    if (responseCode == ResponseCode::ATTENDANCE_HAD_REWARD) {  // today's reward was already claimed
        co_await CommonPopups::OpenNotice1BtnPopup(giftAlreadyClaimedTextId);
        if (!co_await LoadAttendance()) co_return;
        popup->Refresh(/*isBuild=*/false);
        co_return popup->SetReceived();  // marks today's reward as claimed, so that the player can close the popup
    }
    if (responseCode != ResponseCode::OK) co_return co_await AttendancePresenter::OpenExceptionPopup();
    co_await ProvidePresenter::ShowAll(dailyRewardTag);
    // Reloads before the animations, as PlayReceiveConsecution compares the bonus items with the
    // current streak.
    if (!co_await LoadAttendance()) co_return;
    co_await popup->PlayReceive(dayIndex);
    // There is data under this tag only if a streak bonus has to be shown along with the daily
    // reward.
    if (ProvideControl::GetData(AttendanceControl::ConsecutiveTag)) {
        co_await ProvidePresenter::ShowAll(AttendanceControl::ConsecutiveTag);
        co_await popup->PlayReceiveConsecution();
    }
    // Refreshing any earlier would check the bonus items before their animation could pick them
    // out.
    popup->Refresh(/*isBuild=*/false);
    popup->SetReceived();
}

// `dayIndex` is zero-based while Find expects a day of the month, so index 0 looks up day 1.
host::Routine OnClickedItem(Ref<AttendancePopup> popup, int dayIndex) {
    const CalendarPopup::InputBlocker inputBlocker(*popup);
    const auto* item = AttendanceControl::Find(dayIndex + 1);
    const DailyAttendance* day = item ? item->Data : nullptr;
    if (!day) co_return popup->Close();  // the calendar has no reward for this day
    // Stops a second claim after the reward has been received while the popup is still open.
    const bool isToday = day->Days() == TimeControl::CurrentTime().Day() && !popup->IsReceived();
    popup->SetVisibleContainerFocus(false);
    // Packages show their contents first, on any day. Only today's entry goes on to the claim.
    if (day->IsPackage) co_await AttendanceRewardPopup::Open(day->Products, day->popupMessage(), giftContentsTextId);
    if (isToday) co_await TakeReward(popup, dayIndex);
    else popup->SetVisibleContainerFocus(true);
}

host::Routine Preload() {
    // Stays visible until the function ends, so it covers the whole texture download.
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    constexpr auto preloadKey = "Attendance";
    for (const auto* bonus : AttendanceConsecutiveDataWrapper::DisplayList())
        PreloadControl::AddDownloadPath(preloadKey, bonus->Product.IconPath());
    for (const auto* day : AttendanceDataWrapper::DisplayList())
        PreloadControl::AddDownloadPath(preloadKey, day->PackageIconPath());
    co_await PreloadControl::PreloadTexture(preloadKey);
}

host::Routine OpenAttendancePopup() {
    co_await Preload();
    AttendancePopup::Param param;
    param.recycle = false;  // destroys the popup as soon as it closes, which cancels its routines
    param.monthValue = TimeControl::CurrentTime().Month();
    param.monthText = AttendanceControl::GetMonthText(param.monthValue).substr(0, 3);
    param.calendarFunc = &MakeDayParam, param.consecutiveFunc = &MakeConsecutionParam;
    param.consecutiveCount = [] { return AttendanceControl::ConsecutiveCount; };
    param.timeFunc = &TimeControl::CurrentTime;
    co_await velmorine::Show<AttendancePopup>(param, attendanceTextId, [](AttendancePopup& popup) {
        // Returns whether the date has changed, and if so starts the update itself. The caller has
        // nothing more to do for the new date.
        popup.GetParam<AttendancePopup::Param>().handleDateChange = [&popup] {
            if (!IsNewDate()) return false;
            popup.Start(HandleNewDate(&popup));
            return true;
        };
        popup.BindEvent(CalendarPopup::EVENT::Receipt, [&popup](int dayIndex) {
            // Checks the date at the time of the click, so a popup left open past midnight doesn't
            // claim with yesterday's calendar.
            popup.Start(IsNewDate() ? HandleNewDate(&popup) : OnClickedItem(&popup, dayIndex));
        });
    });
}

}

// Waits until the player has dismissed the message before resetting the game.
host::Routine AttendancePresenter::OpenExceptionPopup() {
    co_await CommonPopups::OpenNotice1BtnPopup(attendanceFailedTextId);
    SystemControl::Reset();
}

host::Routine AttendancePresenter::Run() {
    const bool isForced = GetParam<AttendanceParam>().forceOpened;
    if (AttendanceControl::IsValid(TimeControl::CurrentTime())) {
        UpdateDisplayLists();
        if (!co_await LoadAttendance()) co_return CloseWithoutResult();
        const auto* today = AttendanceControl::Find(TimeControl::CurrentDayOfMonth());
        // Without an entry for today, or with its reward already claimed, the presenter finishes
        // without opening the popup.
        if (today && !today->IsTakeReward) co_await OpenAttendancePopup();
    } else if (isForced) {
        // Outside a valid attendance period, a forced opening uses the state that is already
        // there, without updating the lists or loading the calendar.
        co_await OpenAttendancePopup();
    }
    Close(true);
}

}
