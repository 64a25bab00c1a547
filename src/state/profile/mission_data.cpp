#include "state/profile/mission_data.h"

namespace velmorine {

// Throws where the conditions cannot be read, which costs the row.
Mission::Mission(const MissionData& data) : data(data), Conditions(missions::ReadConditions(data.conditionScript)) {}

}
