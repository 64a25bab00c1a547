#pragma once
#include "foundation/time/time_extension.h"
#include "records/entity/attendance.h"
#include "shell/answer.h"
#include "state/lobby/attendance_data.h"

#include <map>
#include <optional>

namespace velmorine {

struct ComebackUserStatus {
    bool IsComebackUser = false;
    int ComebackDay = -1, RewardedDay = -1;
    DateTime GetInfoDay;  // the date on which the server told it
};

// The days on which the player has come, by the server's calendar, and the ways to take what they bring. Rewards wait
// in ProvideControl under the tag that is named here, until a screen shows them.
class AttendanceControl {
public:
    static constexpr IconCode PackageBoxCode = 206, AnniversaryCode = 207;

    struct AttendanceItem {
        const DailyAttendance* Data = nullptr;
        bool IsTakeReward = false;
    };
    struct AttendanceEventItems {
        const AttendanceEvent* Data = nullptr;
        std::vector<const AttendanceEventDay*> DaysDatas;
    };

    static void Open(), Close();  // with the player
    static inline bool IsOpened = false;

    // This month
    static inline std::vector<AttendanceItem> ItemList;  // by day
    static inline int ConsecutiveCount = 0;              // days in a row
    static const AttendanceItem* Find(int day);          // from 1
    static std::string GetMonthText(int month);          // "JANUARY"
    static bool IsValid(DateTime now);                   // whether nobody has asked that on this day yet
    static inline DateTime LastOpenTime;
    static Answer<int> GetAttendanceInfo();                                // 1000 or EXCEPT
    static Answer<int> CheckAttendance(std::string tag);                   // takes what today brings
    static constexpr auto ConsecutiveTag = "attendanceConsecutiveReward";  // what came with it for days in a row

    // Events
    static inline std::vector<EventAttendanceList> eventAttendanceList;
    static inline std::vector<EventAttendanceList> addedEvents;  // join them when their calendars are shown
    static const AttendanceEventItems* FindEventItems(int event);
    static Answer<int> GetEventAttendanceList();         // 1000 or EXCEPT
    static Answer<int> CheckEventAttendance(int event);  // takes what today brings
    static std::string EventTag(int event, int day);

    // Who comes back after a long time has a calendar and a store of his own.
    static bool IsComebackUser();
    static int ComebackDay();                    // in that calendar, from 1; 0 without it
    static int ComebackAttendanceDayCount();     // that it has
    static bool IsRewardedComebackAttendance();  // nothing is left to take today
    static int FocusIndex() { return ComebackUserData ? ComebackUserData->ComebackDay - 1 : -2; }
    static int RewardedDay() { return ComebackUserData ? ComebackUserData->RewardedDay : -1; }
    static void SetComebackAttendanceInfo(const ComebackAttendanceInfo& info);
    static Answer<int> ComebackAttendanceTakeReward();  // under the tag "all"
    static inline std::optional<ComebackUserStatus> ComebackUserData;

private:
    static inline std::map<int, AttendanceEventItems> eventItemList;
};

struct AttendanceParam {       // PresenterFactory::Type::Attendance
    bool forceOpened = false;  // also if he has seen it today
};

}
