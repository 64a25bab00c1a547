#pragma once
#include "state/profile/mission_data.h"

#include <functional>

namespace velmorine {

// By how much something that has happened advances a mission.
using MissionAmount = std::function<int(const Mission& mission)>;

}
