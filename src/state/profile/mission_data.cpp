#include "state/profile/mission_data.h"

#include <nlohmann/json.hpp>

namespace velmorine {

// Throws where the conditions cannot be read: without them, the mission would count everything.
Mission::Mission(const MissionData& data) : data(data) {
    if (data.conditionScript.empty()) return;
    const auto script = nlohmann::json::parse(data.conditionScript);
    if (!script.is_object()) throw std::invalid_argument("its conditions are no object");
    for (auto& [key, value] : script.items()) {
        if (!value.is_number_integer()) throw std::invalid_argument("the condition " + key + " is no whole number");
        Conditions[key] = value.get<int>();
    }
}

}
