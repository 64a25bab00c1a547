/*
 * Calculates how far a player's actions advance missions. The Make functions turn an action, such
 * as a completed song, into triggers, each pairing a mission type with a function that captures
 * the action's data. That function later receives a mission's conditions, in the form that
 * ReadConditions produces, and its old progress, and returns an amount. The two Calculate
 * functions turn such an amount into the new progress, and amounts below 1 leave the progress as
 * it was.
 */
#include "records/growth/mission_rules.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <memory>

namespace velmorine::missions {
namespace {

const int* FindConditionValue(const Conditions& conditions, std::string_view key) {
    const auto found = conditions.find(key);
    return found == conditions.end() ? nullptr : &found->second;
}

// Returns whether a completed song meets all of a mission's conditions. Unknown conditions are never met.
// `thresholdKey` is the minimum that this mission type may also require: "star", "score", or empty for none.
bool MeetsConditions(const Conditions& conditions, const CompletedSong& song, std::string_view thresholdKey = "") {
    // Without conditions, all_of returns true, so every completed song counts. Callers that return
    // this result as an amount get 1 or 0.
    return std::ranges::all_of(conditions, [&](auto& condition) {
        auto& [key, value] = condition;
        if (key == "album") return song.albumCode == value;
        if (key == "music") return song.songCode == int16_t(value);
        if (key == "level") return int(song.difficulty) == value;
        if (key != thresholdKey) return false;
        // The star condition counts from 0, like ScoreGrade: a value of 2 requires three stars.
        return key == "star" ? song.stars - 1 >= value : song.score >= value;
    });
}

// Here the "artist" condition is compared with the card slot. For counts of 4, 0 and 7, a value of
// 2 gives 7, and no conditions give the sum, 11. Conditions without "artist" give 0.
int CountSpecialNotes(const Conditions& conditions, const CompletedSong& song) {
    const int* neededSlot = FindConditionValue(conditions, "artist");
    int hitCount = 0;
    for (int slot = 0; slot < std::ssize(song.specialNoteCounts); ++slot)
        if (conditions.empty() || (neededSlot && *neededSlot == slot)) hitCount += song.specialNoteCounts[size_t(slot)];
    return hitCount;
}

int CountJudgements(const Conditions& conditions, const CompletedSong& song) {
    const int* judgementIndex = FindConditionValue(conditions, "judgment");
    // The index comes from mission data, so it is checked before it is used on the array. A
    // mission without a "judgment" condition counts nothing.
    const bool isValid = judgementIndex && *judgementIndex >= 0 && *judgementIndex < std::ssize(song.judgementCounts);
    return isValid ? song.judgementCounts[size_t(*judgementIndex)] : 0;
}

}

// Throws if any condition is invalid. Ignoring it could make the mission count the wrong actions.
Conditions ReadConditions(const std::string& jsonText) {
    Conditions conditions;
    if (jsonText.empty()) return conditions;
    const auto object = nlohmann::json::parse(jsonText);
    if (!object.is_object()) throw std::invalid_argument("the conditions aren't a JSON object");
    for (auto& [key, value] : object.items()) {
        // Numbers with a fraction part, such as 1.0, are rejected too, as are strings and
        // booleans.
        if (!value.is_number_integer()) throw std::invalid_argument("the condition " + key + " isn't an integer");
        conditions[key] = value.get<int>();
    }
    return conditions;
}

MissionTrigger::MissionTrigger(MissionType type, int amount)
    : type(type), getIncrease([amount](auto&, auto&) { return amount; }) {}

MissionTrigger MakeReachedValueTrigger(MissionType type, int reachedValue) {
    // Returns the difference because the amount is added to the old progress later. Going from 3
    // to a reached 5 gives 2. A reached value below the old one gives a negative amount, which the
    // Calculate functions ignore, so progress never drops.
    return {type, [reachedValue](auto&, const MissionProgress& oldProgress) {
                return int(reachedValue - oldProgress.value);
            }};
}

MissionTriggers MakeSongTriggers(CompletedSong completedSong) {
    // The triggers outlive this call, so they share ownership of one copy of the song instead of
    // referring to the parameter.
    const auto song = std::make_shared<CompletedSong>(std::move(completedSong));
    using enum MissionType;
    return {
        {MUSIC_CLEAR, [song](auto& conditions, auto&) { return MeetsConditions(conditions, *song, "star"); }},
        {KLQ_NOTE_TAKE, [song](auto& conditions, auto&) { return CountSpecialNotes(conditions, *song); }},
        {JUDGMENT, [song](auto& conditions, auto&) { return CountJudgements(conditions, *song); }},
        {TOTAL_SCORE, [song](auto& conditions, auto&) { return MeetsConditions(conditions, *song) ? song->score : 0; }},
        {SCORE_ACHIEVE, [song](auto& conditions, auto&) { return MeetsConditions(conditions, *song, "score"); }}};
}

MissionTriggers MakeUpgradeTriggers(CardGrade newGrade) {
    return {{MissionType::CARD_UPGRADE, [newGrade](const Conditions& conditions, auto&) {
                 const int* neededGrade = FindConditionValue(conditions, "upgrade");
                 // The grade must match exactly: a condition for S isn't met by an upgrade to R.
                 return int(conditions.empty() || (neededGrade && *neededGrade == int(newGrade)));
             }}};
}

MissionTriggers MakeLevelupTriggers(int levelsGained, std::vector<int32_t> materialResults) {
    // The size must be read before the vector is moved into the lambda below.
    const int materialCount = int(materialResults.size());
    const auto countMatchingResults = [materialResults = std::move(materialResults)](const Conditions& conditions,
                                                                                     auto&) {
        const int* minimumResult = FindConditionValue(conditions, "levelupchance");
        // Counts the materials whose result is at least the minimum: 1 includes PERFECT and
        // SUPER_PERFECT. Without this condition, nothing counts.
        return minimumResult
                   ? int(std::ranges::count_if(materialResults, [&](int result) { return result >= *minimumResult; }))
                   : 0;
    };
    using enum MissionType;
    return {{CARD_LEVELUP, levelsGained},
            {CARD_INTENSIFY_CHANCE, countMatchingResults},
            {CARD_INTENSIFY_COUNT, materialCount}};
}

// Missions for a specific artist track the player's friendship level with her. Missions without conditions count
// unlocked benefits.
MissionTriggers MakeFriendshipTriggers(int artist, int newLevel) {
    return {{MissionType::FRIENDSHIP_LEVELUP, [=](const Conditions& conditions, const MissionProgress& oldProgress) {
                 if (conditions.empty()) return 1;
                 const int* neededArtist = FindConditionValue(conditions, "artist");
                 if (!neededArtist || *neededArtist != artist) return 0;
                 // The progress holds the level itself, so only the difference is added: a new
                 // level of 4 after 3 gives 1.
                 return int(newLevel - oldProgress.value);
             }}};
}

int64_t CalculateNewValue(const MissionProgress& oldProgress, int amount) {
    // Stops at the target: 90 + 20 with a target of 100 gives 100.
    return amount < 1 ? oldProgress.value : std::min(oldProgress.value + amount, oldProgress.target);
}

int64_t CalculateNewAchievementValue(const MissionProgress& oldProgress, int amount, bool isLastStep) {
    if (amount < 1) return oldProgress.value;
    // On earlier steps the surplus is kept: 8 + 5 with a target of 10 gives 13. Once the last step
    // has reached its target, further amounts return the target.
    return isLastStep && oldProgress.value >= oldProgress.target ? oldProgress.target : oldProgress.value + amount;
}

}
