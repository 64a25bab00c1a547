#include "state/profile/mission_data.h"

namespace velmorine {

// Throws if the row's conditions are invalid. The table view then skips this mission.
Mission::Mission(const MissionData& data) : data(data), Conditions(missions::ReadConditions(data.conditionScript)) {}

}
