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
    DateTime GetInfoDay;  // date on which the server sent this data
};

// The attendance calendars, which reward players for signing in each day. Claimed rewards are stored in ProvideControl.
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

    static void Open(), Close();  // called on sign-in and sign-out
    static inline bool IsOpened = false;

    // The attendance calendar of the current month.
    static inline std::vector<AttendanceItem> ItemList;  // one element per day, starting with day 1
    static inline int ConsecutiveCount = 0;              // how many days in a row have been claimed, within this month
    static const AttendanceItem* Find(int day);          // `day` starts at 1; null if there is no such day
    static std::string GetMonthText(int month);          // "JANUARY" for 1; empty if there is no such month
    static bool IsValid(DateTime now);                   // true unless LastOpenTime is today; sets it to `now`
    static inline DateTime LastOpenTime;
    static Answer<int> GetAttendanceInfo();                    // returns OK or EXCEPT
    static Answer<int> CheckAttendance(std::string dailyTag);  // claims today's reward, stored under `dailyTag`
    static constexpr auto ConsecutiveTag = "attendanceConsecutiveReward";  // tag of the consecutive attendance bonus

    // The attendance calendars of events.
    static inline std::vector<EventAttendanceList> eventAttendanceList;
    // EventAttendancePresenter adds these calendars to eventAttendanceList.
    static inline std::vector<EventAttendanceList> pendingEvents;
    static const AttendanceEventItems* FindEventItems(int eventCode);
    static Answer<int> GetEventAttendanceList();             // returns OK or EXCEPT
    static Answer<int> CheckEventAttendance(int eventCode);  // claims today's reward
    static std::string EventTag(int eventCode, int day);

    // Players who return after a long break get their own calendar and special offers.
    static bool IsComebackUser();
    static int ComebackDay();                    // the current day in that calendar, starting at 1; 0 for other players
    static int ComebackAttendanceDayCount();     // number of days in that calendar
    static bool IsRewardedComebackAttendance();  // false if there is a reward to claim today
    static int FocusIndex() { return ComebackUserData ? ComebackUserData->ComebackDay - 1 : -2; }
    static int RewardedDay() { return ComebackUserData ? ComebackUserData->RewardedDay : -1; }
    static void SetComebackAttendanceInfo(const ComebackAttendanceInfo& attendance);
    static Answer<int> ComebackAttendanceTakeReward();  // claims today's reward (ProvideControl tag "all")
    static inline std::optional<ComebackUserStatus> ComebackUserData;

private:
    static inline std::map<int, AttendanceEventItems> eventItemList;
};

struct AttendanceParam {       // PresenterFactory::Type::Attendance
    bool forceOpened = false;  // whether to open the calendar even after the first check of the day
};

}
