#pragma once
#include "masterdata/tables/table_view.h"
#include "records/asset/missions.h"
#include "records/growth/mission_rules.h"

namespace velmorine {

// Defines which player actions a mission counts and under what conditions.
struct Mission {
    explicit Mission(const MissionData& data);
    const MissionData& data;
    missions::Conditions Conditions;
    int16_t Code() const { return data.code; }
    MissionType Type() const { return data.type; }
    bool IsCondition() const { return !Conditions.empty(); }
};

class MissionDataWrapper : public TableView<MissionData, Mission> {};

}
