/*
 * Declares the server requests for attendance rewards and beginner missions. Calling one of the
 * constants queues a request, and awaiting it yields a CallResult whose `result` has the type
 * written before the parentheses.
 */
#pragma once
#include "records/entity/attendance.h"
#include "records/entity/progress.h"
#include "wire/method.h"

namespace velmorine {

// Daily attendance rewards, including those for events and returning players.
struct AttendanceCommand {
    static constexpr Method<AttendanceInfo()> getAttendanceInfo{"Attendance", "getAttendanceInfo"};
    // The list is empty after a failure, but also if the server returned none. Check isSucceed to
    // tell these apart.
    static constexpr Method<std::vector<RecentProvide>()> checkAttendance{"Attendance", "checkAttendance"};
    static constexpr Method<std::vector<EventAttendanceList>()> getEventAttendanceList{"Attendance",
                                                                                       "getEventAttendanceList"};
    static constexpr Method<std::vector<RecentProvide>(int32_t event)> checkEventAttendance{"Attendance",
                                                                                            "checkEventAttendance"};
    static constexpr Method<std::vector<RecentProvide>()> comebackAttendanceTakeReward{"Attendance",
                                                                                       "comebackAttendanceTakeReward"};
    // The token is an ordinary parameter here, so requestRetryWithNewToken() has to replace it
    // after a renewal. There is no `result` to read.
    static constexpr Method<void(std::optional<int64_t> userObjectId, std::string accessToken)>
        comebackAttendanceGetAndTake{"Attendance", "comebackAttendanceGetAndTake"};
};

// The first string is the server's class name and the second its method. Together they also form
// the key for a success handler.
struct BeginnerMissionCommand {
    static constexpr Method<std::vector<BeginnerMissionEntity>()> getBeginnerMissionList{"BeginnerMission",
                                                                                         "getBeginnerMissionList"};
    static constexpr Method<std::vector<RecentProvide>(int64_t mission)> takeBeginnerMissionReward{
        "BeginnerMission", "takeBeginnerMissionReward"};
    static constexpr Method<BeginnerMissionCountEntity()> getBeginnerMissionStatus{"BeginnerMission",
                                                                                   "getBeginnerMissionStatus"};
};

}
