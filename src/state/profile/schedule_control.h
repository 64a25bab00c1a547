#pragma once
#include "basic/tunables/schedule.h"
#include "shell/answer.h"
#include "state/new_mark.h"
#include "state/profile/mission_data.h"

#include <functional>

namespace velmorine {

enum class ScheduleStatus : int32_t { BEFORE_PAYMENT, PROGRESS, BEFORE_REWARD, COMPLETE, BEFORE_AD };

// A mission of the day.
struct Schedule {
    int64_t ObjectId = 0;
    ScheduleStatus Status{};
    int16_t Type = 0;
    Mission* MissionData = nullptr;  // null if its row is missing
};

class ScheduleControl : public ScheduleTunables {
public:
    static Answer<int> GetSchedule();                 // from the server
    static inline std::vector<Schedule> DisplayList;  // in their order
    static Schedule* GetOpenADSchedule();             // the first that an advertisement opens, or null

    // Counts further: `amount` says by how much, for each that counts `type` and is under way.
    static void GetMission(MissionType type, const std::function<int(const Mission& mission)>& amount);

    static inline NewMark IsNewMark{"Schedule"};  // a reward waits, or there is a new day's schedule
    static void CheckNewMark();
};

}
