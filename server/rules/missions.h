#pragma once
#include "player.h"
#include "records/growth/mission_rules.h"

// What a player does counts for all his missions: those of the day, those for beginners, those to the next rank, and
// his achievements. Where it happens, it is told here with a line:
//     Count(visit, MissionType::CARDPACK_BUY);
namespace velmorine::server {

void Count(Visit& visit, const missions::Happenings& happenings);
void Count(Visit& visit, MissionType type, int amount = 1);

// Who keeps missions adds himself below: he is told by how much each advances.
using MissionAmount = std::function<int(int16_t mission, const missions::Standing& before)>;
void CountForDay(Visit& visit, const MissionAmount& amount);
void CountForBeginner(Visit& visit, const MissionAmount& amount);
void CountForRank(Visit& visit, const MissionAmount& amount);
void CountForAchievements(Visit& visit, const MissionAmount& amount);

void DeliverAchievements(Visit& visit);  // those of a season that is over, if nobody collected them in time

}
