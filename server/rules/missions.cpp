/*
 * Turns a report of what the player did into mission progress. The triggers of one action are
 * wrapped in a function that finds a mission's row, picks the first trigger of the same type and
 * lets it compute the increase. That function then goes to the updaters for daily, rank,
 * achievement and beginner missions in turn.
 */
#include "missions.h"

#include "foundation/log.h"
#include "records/asset/missions.h"

#include <algorithm>

namespace velmorine::server {

void AddAchievementRules(Rules&);
void AddAdvancementRules(Rules&);
void AddBeginnerMissionRules(Rules&);
void AddScheduleRules(Rules&);

constexpr Sheet<MissionData> missionSheet{"missiondata"};

void AdvanceMissions(RequestContext& context, const missions::MissionTriggers& triggers) {
    const auto getIncrease = [&](int16_t code, const missions::MissionProgress& oldProgress) {
        const MissionData* mission = context.content.Find(missionSheet, code);
        if (!mission) return 0;
        const auto trigger = std::ranges::find(triggers, mission->type, &missions::MissionTrigger::type);
        if (trigger == triggers.end()) return 0;
        // A condition script that can't be read costs only this mission its progress. The others
        // still advance.
        try {
            return trigger->getIncrease(missions::ReadConditions(mission->conditionScript), oldProgress);
        } catch (const std::exception& error) { return Log("mission {} makes no progress: {}", code, error.what()), 0; }
    };
    UpdateDailyMissions(context, getIncrease);
    UpdateRankMissions(context, getIncrease);
    UpdateAchievements(context, getIncrease);
    UpdateBeginnerMissions(context, getIncrease);
}

void AdvanceMissions(RequestContext& context, MissionType type, int amount) {
    if (type != MissionType::Unknown && amount > 0) AdvanceMissions(context, {{type, amount}});
}

void AddMissionRules(Rules& rules) {
    AddScheduleRules(rules), AddBeginnerMissionRules(rules), AddAdvancementRules(rules), AddAchievementRules(rules);
}

}
