#pragma once
#include "screens/lobby/attendance/attendance_popup.h"
#include "shell/presenter/presenter.h"
#include "state/lobby/attendance_control.h"

namespace velmorine {

// Shows the month once a day, if today's gift waits, and gives it.
class AttendancePresenter : public IPresenter {
public:
    // The server can't tell how things stand: the game starts anew.
    static host::Routine OpenExceptionPopup();

private:
    host::Routine Run() override;
};

}
