#pragma once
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
    };
    void Refresh() { RefreshCalendar({GetParam<Param>().totalDays, GetParam<Param>().nowDays + 1, false, true}); }
    static void Fields(auto& f) { CalendarPopup::Fields(f), f("eventImage", &EventAttendancePopup::eventImage); }

private:
    void OnPopupDidStart() override;
    Ref<host::RawImage> eventImage;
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
