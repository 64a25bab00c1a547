#pragma once
#include "masterdata/tables/table_view.h"
#include "records/asset/missions.h"

#include <map>

namespace velmorine {

// What a mission counts, and which occurrences of it.
struct Mission {
    explicit Mission(const MissionData& data);
    const MissionData& data;
    std::map<std::string, int, std::less<>> Conditions;
    int16_t Code() const { return data.code; }
    MissionType Type() const { return data.type; }
    bool IsCondition() const { return !Conditions.empty(); }
};

class MissionDataWrapper : public TableView<MissionData, Mission> {};

}
