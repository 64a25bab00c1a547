#pragma once
#include "player.h"
#include "records/growth/mission_rules.h"

// Progress of all missions: daily ones, those for beginners, those for the next rank, and achievements. Features report
// what a player does with a line such as:
//     Count(visit, MissionType::CARDPACK_BUY);
namespace velmorine::server {

void Count(Visit& visit, const missions::Happenings& happenings);
void Count(Visit& visit, MissionType type, int amount = 1);

// Returns how far `mission` advances. Each kind of mission has a function below, which updates its progress.
using MissionAmount = std::function<int(int16_t mission, const missions::Standing& before)>;
void CountForDay(Visit& visit, const MissionAmount& amount);
void CountForBeginner(Visit& visit, const MissionAmount& amount);
void CountForRank(Visit& visit, const MissionAmount& amount);
void CountForAchievements(Visit& visit, const MissionAmount& amount);

void DeliverAchievements(Visit& visit);  // sends rewards of past seasons that weren't collected in time

}
