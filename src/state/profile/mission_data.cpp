#include "state/profile/mission_data.h"

namespace velmorine {

// Throws if the conditions are invalid. The table then skips this row.
Mission::Mission(const MissionData& data) : data(data), Conditions(missions::ReadConditions(data.conditionScript)) {}

}
