#pragma once
#include "foundation/time/date_time.h"
#include "screens/lobby/attendance/calendar_popup.h"
#include "screens/lobby/attendance/consecution_item_view.h"

namespace velmorine {

// The monthly attendance calendar, with bonuses for consecutive days.
class AttendancePopup : public CalendarPopup {
public:
    static constexpr auto layout = "Popup_Attendance";
    struct Param : CalendarPopup::Param {
        int monthValue = 0;
        std::string monthText;
        // Returns std::nullopt if there is no bonus at `index`.
        std::function<std::optional<ConsecutionItemView::Param>(int index)> consecutiveFunc;
        std::function<int()> consecutiveCount;
        std::function<DateTime()> timeFunc;
    };

    void SetMonth(int month, const std::string& monthName);
    void Refresh(bool isBuild);
    host::Routine PlayReceiveConsecution();  // plays the stamp animation on newly reached bonuses
    static void VisitFields(auto& visit) {
        using Self = AttendancePopup;
        CalendarPopup::VisitFields(visit), visit("consecutionItems", &Self::consecutionItems);
        visit("monthValue", &Self::monthValue), visit("monthText", &Self::monthText);
    }

private:
    void OnPopupDidStart() override;
    bool RefreshConsecution();  // returns whether the streak is exactly long enough for a bonus

    std::vector<Ref<ConsecutionItemView>> consecutionItems;
    Ref<host::Text> monthValue, monthText;
};

}
