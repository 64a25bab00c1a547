#include "records/growth/mission_rules.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <memory>

namespace velmorine::missions {
namespace {

const int* Find(const Conditions& conditions, std::string_view key) {
    const auto found = conditions.find(key);
    return found == conditions.end() ? nullptr : &found->second;
}

// Returns whether a completed song meets all conditions. `own` is a condition that only this type of mission supports.
// Unknown conditions are never met.
bool Holds(const Conditions& conditions, const Play& play, std::string_view own = "") {
    return std::ranges::all_of(conditions, [&](auto& condition) {
        auto& [key, value] = condition;
        if (key == "album") return play.album == value;
        if (key == "music") return play.music == int16_t(value);
        if (key == "level") return int(play.difficulty) == value;
        if (key != own) return false;
        return key == "star" ? play.stars - 1 >= value : play.score >= value;
    });
}

int SpecialNotes(const Conditions& conditions, const Play& play) {
    const int* artist = Find(conditions, "artist");
    int hits = 0;
    for (int kind = 0; kind < std::ssize(play.specialNotes); ++kind)
        if (conditions.empty() || (artist && *artist == kind)) hits += play.specialNotes[size_t(kind)];
    return hits;
}

int Judgements(const Conditions& conditions, const Play& play) {
    const int* which = Find(conditions, "judgment");
    const bool isAny = which && *which >= 0 && *which < std::ssize(play.judgements);
    return isAny ? play.judgements[size_t(*which)] : 0;
}

}

// Throws if any condition is invalid: a mission without its conditions would count everything.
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

Happening::Happening(MissionType type, int amount) : type(type), amount([amount](auto&, auto&) { return amount; }) {}

Happening Reached(MissionType type, int height) {
    return {type, [height](auto&, const Standing& before) { return int(height - before.value); }};
}

Happenings OfPlay(Play played) {
    const auto play = std::make_shared<Play>(std::move(played));
    using enum MissionType;
    return {{MUSIC_CLEAR, [play](auto& conditions, auto&) { return Holds(conditions, *play, "star"); }},
            {KLQ_NOTE_TAKE, [play](auto& conditions, auto&) { return SpecialNotes(conditions, *play); }},
            {JUDGMENT, [play](auto& conditions, auto&) { return Judgements(conditions, *play); }},
            {TOTAL_SCORE, [play](auto& conditions, auto&) { return Holds(conditions, *play) ? play->score : 0; }},
            {SCORE_ACHIEVE, [play](auto& conditions, auto&) { return Holds(conditions, *play, "score"); }}};
}

Happenings OfUpgrade(CardGrade grade) {
    return {{MissionType::CARD_UPGRADE, [grade](const Conditions& conditions, auto&) {
                 const int* wanted = Find(conditions, "upgrade");
                 return int(conditions.empty() || (wanted && *wanted == int(grade)));
             }}};
}

Happenings OfLevelup(int levels, std::vector<int32_t> results) {
    const int count = int(results.size());
    const auto lucky = [results = std::move(results)](const Conditions& conditions, auto&) {
        const int* least = Find(conditions, "levelupchance");
        return least ? int(std::ranges::count_if(results, [&](int each) { return each >= *least; })) : 0;
    };
    using enum MissionType;
    return {{CARD_LEVELUP, levels}, {CARD_INTENSIFY_CHANCE, lucky}, {CARD_INTENSIFY_COUNT, count}};
}

// If the mission is for a certain artist, its value is the friendship level with her.
Happenings OfFriendship(int artist, int level) {
    return {{MissionType::FRIENDSHIP_LEVELUP, [=](const Conditions& conditions, const Standing& before) {
                 if (conditions.empty()) return 1;
                 const int* wanted = Find(conditions, "artist");
                 if (!wanted || *wanted != artist) return 0;
                 const int64_t risen = level - before.value;
                 return int(risen <= before.target ? risen : before.target - before.value);
             }}};
}

int64_t Advance(const Standing& before, int amount) {
    return amount < 1 ? before.value : std::min(before.value + amount, before.target);
}

int64_t AdvanceAchievement(const Standing& before, int amount, bool isLast) {
    if (amount < 1) return before.value;
    return isLast && before.value >= before.target ? before.target : before.value + amount;
}

}
