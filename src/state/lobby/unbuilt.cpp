#include "state/lobby/attendance_control.h"

// What of the lobby is still to be built. Until then it has nothing to tell.

namespace velmorine {

bool AttendanceControl::IsComebackUser() { return false; }
int AttendanceControl::ComebackDay() { return 0; }
int AttendanceControl::ComebackAttendanceDayCount() { return 0; }

}
