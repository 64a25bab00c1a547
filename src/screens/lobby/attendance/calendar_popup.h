#pragma once
#include "host/canvas/arrangement.h"
#include "screens/lobby/attendance/calendar_item_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// The days of a calendar. Until today's gift is taken, any touch takes it; afterwards, any touch closes the popup.
class CalendarPopup : public Popup {
public:
    enum class EVENT { Receipt };  // a day was touched: its number, from 0
    struct Param : Popup::Param {
        std::function<CalendarItemView::Param(int day)> calendarFunc;  // from 1
        std::function<bool()> noticeDateChanged;  // true if it tells the player first that a new day has begun
    };

    // While this is held, touches do nothing.
    class Busy {
    public:
        explicit Busy(CalendarPopup& popup) : popup_(&popup) { popup.isTouchArea = false; }
        Busy(const Busy&) = delete;
        ~Busy() {
            if (popup_) popup_->isTouchArea = true;
        }

    private:
        Ref<CalendarPopup> popup_;
    };

    void SetVisibleContainerFocus(bool visible);
    host::Routine PlayReceive(int index);     // the stamp lands
    void SetReceived() { isReceive = true; }  // nothing is left to do here today
    bool IsReceived() const { return isReceive; }
    void OnBack() override;
    static void Fields(auto& f) {
        using T = CalendarPopup;
        Popup::Fields(f), f("calendar", &T::calendar), f("cells", &T::cells), f("touchArea", &T::touchArea);
        f("container", &T::container), f("containerFocus", &T::containerFocus);
        f("containerEffect", &T::containerEffect);
    }

protected:
    struct Days {
        int count = 0;  // of the month or event
        int today = 0;
        bool hasChanged = false;  // those that were taken show it anew
        bool hidesRest = false;   // else the cells beyond it stand empty
    };
    void RefreshCalendar(Days days);
    void OnAwake() override;
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;

    std::vector<Ref<CalendarItemView>> calendarItems;  // by day

private:
    void Focus(const CalendarItemView& cell);

    Ref<host::Grid> calendar;
    int cells = 31;
    Ref<host::Button> touchArea;                                        // all that is no day
    Ref<host::SceneObject> container, containerFocus, containerEffect;  // stand around a cell
    Ref<CalendarItemView> selectedCalendarItem;                         // today's, while its gift waits
    bool isReceive = false, isTouchArea = true;
};

}
