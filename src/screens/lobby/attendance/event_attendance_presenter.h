#pragma once
#include "foundation/time/date_time.h"
#include "screens/lobby/attendance/calendar_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// The days of an event, beside its picture.
class EventAttendancePopup : public CalendarPopup {
public:
    static constexpr auto layout = "Popup_EventAttendance";
    struct Param : CalendarPopup::Param {
        int totalDays = 0, nowDays = 0;  // of the event; on which the player has come before
        WWWFile::DownloadPath eventImagePath;
        std::optional<DateTime> endTime;  // without one, its gifts wait for ever
    };
    void Refresh() { RefreshCalendar({GetParam<Param>().totalDays, GetParam<Param>().nowDays + 1, false, true}); }
    void Update() override;
    static void Fields(auto& f) {
        using T = EventAttendancePopup;
        CalendarPopup::Fields(f), f("eventImage", &T::eventImage);
        f("remaining", &T::remaining), f("remainingTime", &T::remainingTime);
    }

private:
    void OnPopupDidStart() override;
    Ref<host::RawImage> eventImage;
    Ref<host::SceneObject> remaining;
    Ref<host::Text> remainingTime;
};

// Shows each event whose gift for today waits, one after the other, and gives it.
class EventAttendancePresenter : public IPresenter {
public:
    // One more event, besides those that the server names: on so many days the player has come before today.
    static void AddParam(int eventNo, int eventDays, bool acceptance);

private:
    host::Routine Run() override;
};

}
