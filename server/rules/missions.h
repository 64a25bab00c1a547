#pragma once
#include "player.h"
#include "records/growth/mission_rules.h"

// Progress of all missions: daily ones, those for beginners, those for the next rank, and achievements. Features report
// what a player does with a line such as:
//     AdvanceMissions(context, MissionType::CARDPACK_BUY);
namespace velmorine::server {

void AdvanceMissions(RequestContext& context, const missions::MissionTriggers& triggers);
void AdvanceMissions(RequestContext& context, MissionType type, int amount = 1);

// Returns how far `mission` advances. Each kind of mission has a function below, which updates its progress.
using MissionIncreaseFunction = std::function<int(int16_t mission, const missions::MissionProgress& oldProgress)>;
void UpdateDailyMissions(RequestContext& context, const MissionIncreaseFunction& getIncrease);
void UpdateBeginnerMissions(RequestContext& context, const MissionIncreaseFunction& getIncrease);
void UpdateRankMissions(RequestContext& context, const MissionIncreaseFunction& getIncrease);
void UpdateAchievements(RequestContext& context, const MissionIncreaseFunction& getIncrease);

// Sends rewards of past seasons that weren't collected in time.
void DeliverAchievementRewards(RequestContext& context);

}
