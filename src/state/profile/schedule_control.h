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

// A daily mission.
struct Schedule {
    int64_t ObjectId = 0;
    ScheduleStatus Status{};
    int16_t Type = std::numeric_limits<int16_t>::min();
    Mission* MissionData = nullptr;   // null if the table has no such row
    ScheduleMission* Data = nullptr;  // null if the table has no such row
    int Value = 0;

    static Schedule From(const ScheduleEntity& entity);
    void IncreaseValue(int amount);
    int Index() const { return Data ? Data->Index() : std::numeric_limits<int>::min(); }
    int16_t ValueMax() const { return Data ? Data->Value() : std::numeric_limits<int16_t>::min(); }
    int16_t IconType() const { return Data ? Data->IconType() : std::numeric_limits<int16_t>::min(); }
    int Exp() const { return Data ? Data->Exp() : std::numeric_limits<int>::min(); }
    std::string Name() const { return Data ? Data->Name() : ""; }
    std::string Description() const { return Data ? Data->Description() : ""; }
    std::string Uri() const { return Data ? Data->Uri() : ""; }
};

// The daily missions. The server selects them and counts their progress. Between responses, the game updates the
// progress itself.
class ScheduleControl : public ScheduleTunables {
public:
    static void Open(const std::vector<ScheduleEntity>& schedules), Close();
    static inline bool IsOpened = false;
    static inline std::vector<Schedule> Map;  // all daily missions, in the server's order
    // DisplayList contains all missions: claimable and locked ones first, completed ones last. CompleteList contains
    // only the completed ones.
    static inline std::vector<Schedule*> DisplayList, CompleteList;
    static void UpdateDisplayList();
    static inline DateTime ExpiredTime;  // when the next daily missions start
    static DateTime LastExpiredTime();   // its value when the player last opened the missions; stored on this device
    static void SetLastExpiredTime(DateTime time);

    using Code = Answer<int>;
    static Code GetSchedule();  // loads the missions
    // Claims the reward and adds it to ProvideControl under the tag "all".
    static Code GetReward(const Schedule& schedule);
    // Unlocks a mission, either for watching an advertisement or for diamonds.
    static Code AddSchedule(const Schedule& schedule, bool isOpenByAD);
    static Schedule* GetOpenADSchedule();  // first mission that an advertisement can unlock; null if there is none
    static void CheckData();               // if the advertisement is disabled, the mission costs diamonds instead

    // Advances the missions of this type that are in progress. `getIncrease` returns by how much.
    static void GetMission(MissionType type, const MissionIncreaseFunction& getIncrease);

    static inline NewMark IsNewMark{"Schedule"};  // set if a reward can be claimed or there are new missions
    static void CheckNewMark();
};

}
