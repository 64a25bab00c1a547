#pragma once
#include "records/asset/enums.h"
#include "records/enums.h"

#include <array>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace velmorine {

// Rules for mission progress, shared by the game and the server.
namespace missions {

// The conditions under which an action counts towards a mission. Possible keys are "album", "music", "level", "star",
// "score", "judgment", "artist", "upgrade" and "levelupchance".
using Conditions = std::map<std::string, int, std::less<>>;
Conditions ReadConditions(const std::string& jsonText);  // `jsonText` may be empty; throws if it is invalid

struct MissionProgress {
    int64_t value = 0, target = 0;
};
// Returns how much an action adds to a mission's progress.
using IncreaseFunction = std::function<int(const Conditions& conditions, const MissionProgress& oldProgress)>;

// A player action that can advance missions of one type.
struct MissionTrigger {
    MissionType type{};
    IncreaseFunction getIncrease;
    MissionTrigger(MissionType type, int amount = 1);  // adds `amount`, regardless of the mission's conditions
    MissionTrigger(MissionType type, IncreaseFunction getIncrease) : type(type), getIncrease(std::move(getIncrease)) {}
};
using MissionTriggers = std::vector<MissionTrigger>;

// For missions that require reaching a value, such as a card level, instead of counting actions.
MissionTrigger MakeReachedValueTrigger(MissionType type, int reachedValue);

struct CompletedSong {
    int albumCode = -1, songCode = -1;
    Difficult difficulty{};
    int stars = 0, score = 0;
    std::array<int, 4> judgementCounts{};  // number of notes per judgement, best judgement first
    std::vector<int> specialNoteCounts;    // number of special notes hit, indexed by card slot
};
MissionTriggers MakeSongTriggers(CompletedSong song);
MissionTriggers MakeUpgradeTriggers(CardGrade newGrade);
// `materialResults` holds a CardIntensifyType for each material.
MissionTriggers MakeLevelupTriggers(int levelsGained, std::vector<int32_t> materialResults);
// Call this after the player has unlocked a card book benefit.
MissionTriggers MakeFriendshipTriggers(int artist, int newLevel);

// These functions add `amount`, if it is positive, and return the new progress. Most missions stop at their target.
// Achievements continue beyond it until their last step is complete, because progress carries over to the next step.
int64_t CalculateNewValue(const MissionProgress& oldProgress, int amount);
int64_t CalculateNewAchievementValue(const MissionProgress& oldProgress, int amount, bool isLastStep);

}
}
