#pragma once
#include "screens/lobby/attendance/attendance_popup.h"
#include "shell/presenter/presenter.h"
#include "state/lobby/attendance_control.h"

namespace velmorine {

// Text IDs used in several files.
inline constexpr int giftContentsTextId = 6029, giftAlreadyClaimedTextId = 6031;

// Once a day and after each sign-in, shows the monthly attendance calendar if today's reward is unclaimed. At other
// times, the calendar only appears if `AttendanceParam::forceOpened` is set.
class AttendancePresenter : public IPresenter {
public:
    // Tells the player that a request has failed, then restarts the game.
    static host::Routine OpenExceptionPopup();

private:
    host::Routine Run() override;
};

}
