#include "missions.h"

#include "foundation/log.h"
#include "records/asset/missions.h"

#include <algorithm>

namespace velmorine::server {

void AddAchievements(Rules&);
void AddAdvancement(Rules&);
void AddBeginnerMissions(Rules&);
void AddSchedule(Rules&);

constexpr Sheet<MissionData> allMissions{"missiondata"};

void Count(RequestContext& context, const missions::Happenings& happenings) {
    const auto amount = [&](int16_t code, const missions::Standing& before) {
        const MissionData* mission = context.content.Find(allMissions, code);
        if (!mission) return 0;
        const auto happening = std::ranges::find(happenings, mission->type, &missions::Happening::type);
        if (happening == happenings.end()) return 0;
        try {
            return happening->amount(missions::ReadConditions(mission->conditionScript), before);
        } catch (const std::exception& error) { return Log("mission {} makes no progress: {}", code, error.what()), 0; }
    };
    CountForDay(context, amount);
    CountForRank(context, amount);
    CountForAchievements(context, amount);
    CountForBeginner(context, amount);
}

void Count(RequestContext& context, MissionType type, int amount) {
    if (type != MissionType::Unknown && amount > 0) Count(context, {{type, amount}});
}

void AddMissions(Rules& rules) {
    AddSchedule(rules), AddBeginnerMissions(rules), AddAdvancement(rules), AddAchievements(rules);
}

}
