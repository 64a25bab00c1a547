#pragma once
#include "player.h"
#include "records/growth/mission_rules.h"

// Tracks the player's progress in all missions: daily missions, beginner missions, those for the next rank, and
// achievements. Features report a player's actions with a line such as:
//     AdvanceMissions(context, MissionType::CARDPACK_BUY);
namespace velmorine::server {

void AdvanceMissions(RequestContext& context, const missions::MissionTriggers& triggers);
void AdvanceMissions(RequestContext& context, MissionType type, int amount = 1);

// Returns how much progress an action adds to a mission, given by its code in the table missiondata. Each Update
// function below handles one kind of mission.
using MissionIncreaseFunction = std::function<int(int16_t missionCode, const missions::MissionProgress& oldProgress)>;
void UpdateDailyMissions(RequestContext& context, const MissionIncreaseFunction& getIncrease);
void UpdateBeginnerMissions(RequestContext& context, const MissionIncreaseFunction& getIncrease);
void UpdateRankMissions(RequestContext& context, const MissionIncreaseFunction& getIncrease);
void UpdateAchievements(RequestContext& context, const MissionIncreaseFunction& getIncrease);

// Sends the player uncollected rewards for achievements that have ended.
void DeliverAchievementRewards(RequestContext& context);

}
