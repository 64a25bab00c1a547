#pragma once

#include <cstdint>

namespace velmorine {

// The days on which the player has come.
class AttendanceControl {
public:
    // Who comes back after a long time has a calendar and a store of his own.
    static bool IsComebackUser();
    static int ComebackDay();                 // in that calendar, from 1; 0 without it
    static int ComebackAttendanceDayCount();  // that it has
};

struct AttendanceParam {       // PresenterFactory::Type::Attendance
    bool forceOpened = false;  // also if he has seen it today
};

}
