#pragma once
#include "screens/lobby/attendance/attendance_popup.h"
#include "shell/presenter/presenter.h"
#include "state/lobby/attendance_control.h"

namespace velmorine {

// Opened for the first time each day, shows the monthly attendance calendar if today's reward is unclaimed. After that,
// only shows the calendar if `AttendanceParam::forceOpened` is set.
class AttendancePresenter : public IPresenter {
public:
    // Shows an error message after a failed request, and restarts the game.
    static host::Routine OpenExceptionPopup();

private:
    host::Routine Run() override;
};

}
