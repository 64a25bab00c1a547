#include "records/growth/mission_rules.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <memory>

namespace velmorine::missions {
namespace {

const int* FindCondition(const Conditions& conditions, std::string_view key) {
    const auto found = conditions.find(key);
    return found == conditions.end() ? nullptr : &found->second;
}

// Returns whether a completed song meets all conditions of a mission. `extraKey` is an additional condition that only
// this mission type supports. If a condition is unknown, returns false.
bool MeetsConditions(const Conditions& conditions, const CompletedSong& song, std::string_view extraKey = "") {
    return std::ranges::all_of(conditions, [&](auto& condition) {
        auto& [key, value] = condition;
        if (key == "album") return song.album == value;
        if (key == "music") return song.music == int16_t(value);
        if (key == "level") return int(song.difficulty) == value;
        if (key != extraKey) return false;
        return key == "star" ? song.stars - 1 >= value : song.score >= value;
    });
}

int CountSpecialNotes(const Conditions& conditions, const CompletedSong& song) {
    const int* artist = FindCondition(conditions, "artist");
    int hitCount = 0;
    for (int slot = 0; slot < std::ssize(song.specialNotes); ++slot)
        if (conditions.empty() || (artist && *artist == slot)) hitCount += song.specialNotes[size_t(slot)];
    return hitCount;
}

int CountJudgements(const Conditions& conditions, const CompletedSong& song) {
    const int* judgement = FindCondition(conditions, "judgment");
    const bool isValid = judgement && *judgement >= 0 && *judgement < std::ssize(song.judgements);
    return isValid ? song.judgements[size_t(*judgement)] : 0;
}

}

// Throws if any condition is invalid: if it were ignored, the mission could count actions that it shouldn't.
Conditions ReadConditions(const std::string& script) {
    Conditions conditions;
    if (script.empty()) return conditions;
    const auto object = nlohmann::json::parse(script);
    if (!object.is_object()) throw std::invalid_argument("the conditions aren't a JSON object");
    for (auto& [key, value] : object.items()) {
        if (!value.is_number_integer()) throw std::invalid_argument("the condition " + key + " isn't an integer");
        conditions[key] = value.get<int>();
    }
    return conditions;
}

MissionTrigger::MissionTrigger(MissionType type, int amount)
    : type(type), getAmount([amount](auto&, auto&) { return amount; }) {}

MissionTrigger TriggerOfReachedValue(MissionType type, int reachedValue) {
    return {type, [reachedValue](auto&, const MissionProgress& oldProgress) {
                return int(reachedValue - oldProgress.value);
            }};
}

MissionTriggers TriggersOfSong(CompletedSong completedSong) {
    const auto song = std::make_shared<CompletedSong>(std::move(completedSong));
    using enum MissionType;
    return {
        {MUSIC_CLEAR, [song](auto& conditions, auto&) { return MeetsConditions(conditions, *song, "star"); }},
        {KLQ_NOTE_TAKE, [song](auto& conditions, auto&) { return CountSpecialNotes(conditions, *song); }},
        {JUDGMENT, [song](auto& conditions, auto&) { return CountJudgements(conditions, *song); }},
        {TOTAL_SCORE, [song](auto& conditions, auto&) { return MeetsConditions(conditions, *song) ? song->score : 0; }},
        {SCORE_ACHIEVE, [song](auto& conditions, auto&) { return MeetsConditions(conditions, *song, "score"); }}};
}

MissionTriggers TriggersOfUpgrade(CardGrade newGrade) {
    return {{MissionType::CARD_UPGRADE, [newGrade](const Conditions& conditions, auto&) {
                 const int* neededGrade = FindCondition(conditions, "upgrade");
                 return int(conditions.empty() || (neededGrade && *neededGrade == int(newGrade)));
             }}};
}

MissionTriggers TriggersOfLevelup(int levelsGained, std::vector<int32_t> results) {
    const int materialCount = int(results.size());
    const auto countLuckyResults = [results = std::move(results)](const Conditions& conditions, auto&) {
        const int* minimumResult = FindCondition(conditions, "levelupchance");
        return minimumResult ? int(std::ranges::count_if(results, [&](int result) { return result >= *minimumResult; }))
                             : 0;
    };
    using enum MissionType;
    return {{CARD_LEVELUP, levelsGained},
            {CARD_INTENSIFY_CHANCE, countLuckyResults},
            {CARD_INTENSIFY_COUNT, materialCount}};
}

// If a mission is about a specific artist, its value is the friendship level with her.
MissionTriggers TriggersOfFriendship(int artist, int newLevel) {
    return {{MissionType::FRIENDSHIP_LEVELUP, [=](const Conditions& conditions, const MissionProgress& oldProgress) {
                 if (conditions.empty()) return 1;
                 const int* neededArtist = FindCondition(conditions, "artist");
                 if (!neededArtist || *neededArtist != artist) return 0;
                 const int64_t levelsGained = newLevel - oldProgress.value;
                 return int(levelsGained <= oldProgress.target ? levelsGained : oldProgress.target - oldProgress.value);
             }}};
}

int64_t Advance(const MissionProgress& oldProgress, int amount) {
    return amount < 1 ? oldProgress.value : std::min(oldProgress.value + amount, oldProgress.target);
}

int64_t AdvanceAchievement(const MissionProgress& oldProgress, int amount, bool isLast) {
    if (amount < 1) return oldProgress.value;
    return isLast && oldProgress.value >= oldProgress.target ? oldProgress.target : oldProgress.value + amount;
}

}
