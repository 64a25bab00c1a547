#pragma once
#include "shell/answer.h"
#include "state/new_mark.h"

namespace velmorine {

// Missions for the first days.
class BeginnerMissionControl {
public:
    static Answer<int> CheckStatus();  // whether there are any, and rewards that wait: both are announced
    static inline NewMark IsNewMark{"BeginnerMission"};
};

}
