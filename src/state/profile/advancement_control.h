#pragma once
#include "shell/answer.h"
#include "state/profile/mission_data.h"

#include <functional>

namespace velmorine {

// The missions that lead the player to the next rank of levels.
class AdvancementControl {
public:
    static Answer<int> GetAdvancement();                     // from the server
    static host::Routine CheckAdvancement(bool canAdvance);  // after experience was given: anew, if he can

    // Counts further: `amount` says by how much, for each that counts `type` and is not complete.
    static void GetMission(MissionType type, const std::function<int(const Mission& mission)>& amount);
};

}
