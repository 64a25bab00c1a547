#pragma once
#include "shell/answer.h"
#include "state/new_mark.h"
#include "state/profile/mission_data.h"

#include <functional>

namespace velmorine {

// The player's achievements.
class AchievementControl {
public:
    struct Progress {  // of one
        const Mission& mission;
        int64_t Value, ValueMax;
    };
    static Answer<int> GetAchievements();    // from the server
    static Answer<int> AchieveSNSSharing();  // the player has shared something

    // Counts further: `amount` says by how much, for each that counts `type` and is not complete.
    static void GetMission(MissionType type, const std::function<int(const Mission& mission)>& amount);
    static void GetMission2(MissionType type, const std::function<int(const Progress& achievement)>& amount);

    static inline NewMark IsNewMark{"Achievement"};  // a reward waits
    static void CheckNewMark();
};

}
