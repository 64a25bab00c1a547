#pragma once
#include "host/canvas/arrangement.h"
#include "screens/lobby/attendance/calendar_item_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// An attendance calendar. Only some days can be clicked. A click anywhere else counts as a click on today's cell or,
// once that is stamped, closes the popup.
class CalendarPopup : public Popup {
public:
    // Receipt carries the zero-based index of the clicked day. For clicks outside the buttons, this is today's index.
    enum class EVENT { Receipt };
    struct Param : Popup::Param {
        std::function<CalendarItemView::Param(int day)> calendarFunc;  // `day` is one-based
        std::function<bool()> handleDateChange;  // if the date has changed, updates the popup and returns true
    };

    // While this object exists, the popup ignores clicks and the back key.
    class InputBlocker {
    public:
        explicit InputBlocker(CalendarPopup& popup) : popup_(&popup) { popup.isTouchArea = false; }
        InputBlocker(const InputBlocker&) = delete;
        ~InputBlocker() {
            if (popup_) popup_->isTouchArea = true;
        }

    private:
        Ref<CalendarPopup> popup_;
    };

    void SetVisibleContainerFocus(bool visible);
    host::Routine PlayReceive(int index);     // plays the stamp animation on the cell with this index
    void SetReceived() { isReceive = true; }  // marks today's reward as claimed
    bool IsReceived() const { return isReceive; }
    void OnBack() override;
    static void VisitFields(auto& visit) {
        using Self = CalendarPopup;
        Popup::VisitFields(visit), visit("calendar", &Self::calendar), visit("cells", &Self::cellCount),
            visit("touchArea", &Self::touchArea);
        visit("container", &Self::container), visit("containerFocus", &Self::containerFocus);
        visit("containerEffect", &Self::containerEffect);
    }

protected:
    struct Settings {
        int dayCount = 0;  // number of days in the calendar
        int today = 0;
        bool animatesClaimedDays = false;
        bool hidesUnusedCells = false;  // if false, unused cells stay visible but empty
    };
    void RefreshCalendar(Settings settings);
    void OnAwake() override;
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;

    std::vector<Ref<CalendarItemView>> calendarItems;  // one per cell, including unused ones

private:
    void MoveFocusTo(const CalendarItemView& cell);

    Ref<host::Grid> calendar;
    int cellCount = 31;
    Ref<host::Button> touchArea;                                        // fills the screen behind the days
    Ref<host::SceneObject> container, containerFocus, containerEffect;  // highlight around a cell
    Ref<CalendarItemView> selectedCalendarItem;                         // today's cell, until it is stamped
    bool isReceive = false, isTouchArea = true;
};

}
