#pragma once
#include "shell/answer.h"

namespace velmorine {

// Missions for the first days.
class BeginnerMissionControl {
public:
    static Answer<int> CheckStatus();  // whether there are any, and rewards that wait: both are announced
    static bool IsNewMark();
};

}
