#pragma once
#include "foundation/time/date_time.h"
#include "screens/lobby/attendance/calendar_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// An event's attendance calendar, shown next to the event's image.
class EventAttendancePopup : public CalendarPopup {
public:
    static constexpr auto layout = "Popup_EventAttendance";
    struct Param : CalendarPopup::Param {
        int totalDays = 0, nowDays = 0;  // number of days in the calendar; days attended before today
        WWWFile::DownloadPath eventImagePath;
        std::optional<DateTime> endTime;  // empty if the event has no end
    };
    void Refresh() { RefreshCalendar({GetParam<Param>().totalDays, GetParam<Param>().nowDays + 1, false, true}); }
    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = EventAttendancePopup;
        CalendarPopup::VisitFields(visit), visit("eventImage", &Self::eventImage);
        visit("remaining", &Self::remaining), visit("remainingTime", &Self::remainingTime);
    }

private:
    void OnPopupDidStart() override;
    Ref<host::RawImage> eventImage;
    Ref<host::SceneObject> remaining;
    Ref<host::Text> remainingTime;
};

// For each attendance event, claims today's reward and shows the calendar, unless the reward has already been claimed.
class EventAttendancePresenter : public IPresenter {
public:
    // Adds an event to those from the server. `eventDays` is the number of days attended before today.
    static void AddParam(int eventNo, int eventDays, bool acceptance);

private:
    host::Routine Run() override;
};

}
