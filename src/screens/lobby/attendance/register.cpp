/*
 * Makes the attendance screens available to the rest of the program: view classes are registered
 * with the layout system, presenters with PresenterFactory, and entries with Showcase. Three of
 * the showcase entries open a presenter registered here, while the reward entry builds its popup
 * directly from the attendance data.
 */
#include "screens/lobby/attendance/register.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/layout/layout.h"
#include "screens/lobby/attendance/attendance_presenter.h"
#include "screens/lobby/attendance/attendance_reward_popup.h"
#include "screens/lobby/attendance/comeback_attendance_presenter.h"
#include "screens/lobby/attendance/event_attendance_presenter.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/showcase.h"

namespace velmorine {

using Presenter = PresenterFactory::Type;

// Opens the reward popup for the day with the most rewards this month. Used by the command-line option `--popup`.
static void ShowDayWithMostRewards() {
    const DailyAttendance* dayWithMostRewards = nullptr;
    // The strict comparison keeps the earliest day on a tie: with 2, 3 and 3 products, the second
    // day wins. An empty list leaves the pointer null, and no popup opens.
    for (const DailyAttendance* day : AttendanceDataWrapper::DisplayList())
        if (!dayWithMostRewards || day->Products.size() > dayWithMostRewards->Products.size()) dayWithMostRewards = day;
    if (dayWithMostRewards)
        CoroutineTaskManager::AddTask(AttendanceRewardPopup::Open(
            dayWithMostRewards->Products, dayWithMostRewards->popupMessage(), giftContentsTextId));
}

void RegisterAttendance() {
    using host::Register;
    Register<CalendarItemView>("CalendarItemView"), Register<ConsecutionItemView>("ConsecutionItemView");
    Register<CalendarRewardItemView>("CalendarRewardItemView");
    Register<AttendanceRewardPopup>("AttendanceRewardPopup"), Register<AttendancePopup>("AttendancePopup");
    Register<EventAttendancePopup>("EventAttendancePopup");
    Register<ComebackRewardItemView>("ComebackRewardItemView");
    Register<ComebackAttendancePopup>("ComebackAttendancePopup");
    PresenterFactory::Register<AttendancePresenter>(Presenter::Attendance);
    PresenterFactory::Register<EventAttendancePresenter>(Presenter::EventAttendance);
    PresenterFactory::Register<ComebackAttendancePresenter>(Presenter::ComebackAttendance);
    // Forces the calendar open, unlike the lobby's entry step, which passes false.
    Showcase::AddPopup("Attendance",
                       [] { PresenterFactory::Open(Presenter::Attendance, AttendanceParam{.forceOpened = true}); });
    Showcase::AddPopup("AttendanceReward", &ShowDayWithMostRewards);
    Showcase::AddPopup("EventAttendance", [] { PresenterFactory::Open(Presenter::EventAttendance); });
    // The same name as in the AddPopup() call above.
    Showcase::dailyPopups.insert("EventAttendance");
    Showcase::AddPopup("ComebackAttendance", [] {
        // Fills in sample comeback data if the user has none. A real comeback user's data is left
        // as it is.
        if (!AttendanceControl::IsComebackUser()) AttendanceControl::SetComebackAttendanceInfo({3, 2, {}});
        PresenterFactory::Open(Presenter::ComebackAttendance);
    });
}

}
