#include "missions.h"

#include "foundation/log.h"
#include "records/asset/missions.h"

#include <algorithm>

namespace velmorine::server {

void AddAchievementRules(Rules&);
void AddAdvancementRules(Rules&);
void AddBeginnerMissionRules(Rules&);
void AddScheduleRules(Rules&);

constexpr Sheet<MissionData> allMissions{"missiondata"};

void AdvanceMissions(RequestContext& context, const missions::MissionTriggers& actions) {
    const auto stepsFor = [&](int16_t code, const missions::MissionProgress& before) {
        const MissionData* mission = context.content.Find(allMissions, code);
        if (!mission) return 0;
        const auto action = std::ranges::find(actions, mission->type, &missions::MissionTrigger::type);
        if (action == actions.end()) return 0;
        try {
            return action->amount(missions::ReadConditions(mission->conditionScript), before);
        } catch (const std::exception& error) { return Log("mission {} makes no progress: {}", code, error.what()), 0; }
    };
    UpdateDailyMissions(context, stepsFor);
    UpdateRankMissions(context, stepsFor);
    UpdateAchievements(context, stepsFor);
    UpdateBeginnerMissions(context, stepsFor);
}

void AdvanceMissions(RequestContext& context, MissionType type, int amount) {
    if (type != MissionType::Unknown && amount > 0) AdvanceMissions(context, {{type, amount}});
}

void AddMissionRules(Rules& rules) {
    AddScheduleRules(rules), AddBeginnerMissionRules(rules), AddAdvancementRules(rules), AddAchievementRules(rules);
}

}
