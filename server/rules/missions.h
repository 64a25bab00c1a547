#pragma once
#include "player.h"
#include "records/growth/mission_rules.h"

// Progress of all missions: daily ones, those for beginners, those for the next rank, and achievements. Features report
// what a player does with a line such as:
//     Count(context, MissionType::CARDPACK_BUY);
namespace velmorine::server {

void Count(RequestContext& context, const missions::Happenings& happenings);
void Count(RequestContext& context, MissionType type, int amount = 1);

// Returns how far `mission` advances. Each kind of mission has a function below, which updates its progress.
using MissionAmount = std::function<int(int16_t mission, const missions::Standing& before)>;
void CountForDay(RequestContext& context, const MissionAmount& amount);
void CountForBeginner(RequestContext& context, const MissionAmount& amount);
void CountForRank(RequestContext& context, const MissionAmount& amount);
void CountForAchievements(RequestContext& context, const MissionAmount& amount);

void DeliverAchievements(RequestContext& context);  // sends rewards of past seasons that weren't collected in time

}
