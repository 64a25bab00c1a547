#pragma once
#include "basic/tunables/schedule.h"
#include "foundation/time/date_time.h"
#include "records/entity/progress.h"
#include "shell/answer.h"
#include "state/new_mark.h"
#include "state/profile/mission_offer.h"
#include "state/profile/mission_progress.h"

namespace velmorine {

enum class ScheduleStatus : int32_t { BEFORE_PAYMENT, PROGRESS, BEFORE_REWARD, COMPLETE, BEFORE_AD };

// A mission of the day.
struct Schedule {
    int64_t ObjectId = 0;
    ScheduleStatus Status{};
    int16_t Type = std::numeric_limits<int16_t>::min();
    Mission* MissionData = nullptr;   // null if its row is missing
    ScheduleMission* Data = nullptr;  // likewise
    int Value = 0;

    static Schedule Of(const ScheduleEntity& told);
    void IncreaseValue(int amount);
    int Index() const { return Data ? Data->Index() : std::numeric_limits<int>::min(); }
    int16_t ValueMax() const { return Data ? Data->Value() : std::numeric_limits<int16_t>::min(); }
    int16_t IconType() const { return Data ? Data->IconType() : std::numeric_limits<int16_t>::min(); }
    int Exp() const { return Data ? Data->Exp() : std::numeric_limits<int>::min(); }
    std::string Name() const { return Data ? Data->Name() : ""; }
    std::string Description() const { return Data ? Data->Description() : ""; }
    std::string Uri() const { return Data ? Data->Uri() : ""; }
};

// The missions of the day. The server deals them, and counts; this counts along until they are loaded again.
class ScheduleControl : public ScheduleTunables {
public:
    static void Open(const std::vector<ScheduleEntity>& told), Close();
    static inline bool IsOpened = false;
    static inline std::vector<Schedule> Map;                         // in the server's order
    static inline std::vector<Schedule*> DisplayList, CompleteList;  // rewards that wait, those under way, and these
    static void UpdateDisplayList();
    static inline DateTime ExpiredTime;  // when the next day begins
    static DateTime LastExpiredTime();   // that of the last day that the player has looked at. Kept on the device
    static void SetLastExpiredTime(DateTime time);

    using Code = Answer<int>;
    static Code GetSchedule();                        // from the server
    static Code GetReward(const Schedule& schedule);  // which then waits in ProvideControl under "all"
    static Code AddSchedule(const Schedule& schedule, bool isOpenByAD);  // opens one, else for diamonds
    static Schedule* GetOpenADSchedule();  // the first that an advertisement opens, or null
    static void CheckData();               // without advertisements, only diamonds open it

    // Counts further: `amount` says by how much, for each that counts `type` and is under way.
    static void GetMission(MissionType type, const MissionAmount& amount);

    static inline NewMark IsNewMark{"Schedule"};  // a reward waits, or there is a new day's schedule
    static void CheckNewMark();
};

}
