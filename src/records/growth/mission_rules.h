#pragma once
#include "records/asset/enums.h"
#include "records/enums.h"

#include <array>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace velmorine {

// What missions count. The game counts along with the server, by the same rules.
namespace missions {

// Which occurrences a mission counts: "album", "music", "level", "star", "score", "judgment", "artist", "upgrade" and
// "levelupchance", each with a number.
using Conditions = std::map<std::string, int, std::less<>>;
Conditions ReadConditions(const std::string& script);  // JSON, may be empty. Throws what is wrong

struct Standing {  // of a mission
    int64_t value = 0, target = 0;
};
// By how much something advances a mission.
using Amount = std::function<int(const Conditions& conditions, const Standing& before)>;

// Something that has happened, for the missions of this type.
struct Happening {
    MissionType type{};
    Amount amount;
    Happening(MissionType type, int amount = 1);  // whatever the conditions are
    Happening(MissionType type, Amount amount) : type(type), amount(std::move(amount)) {}
};
using Happenings = std::vector<Happening>;
Happening Reached(MissionType type, int height);  // the value of such a mission is the highest one so far

struct Play {  // that came to its end
    int album = -1, music = -1;
    Difficult difficulty{};
    int stars = 0, score = 0;
    std::array<int, 4> judgements{};  // the best first
    std::vector<int> specialNotes;    // by their kind
};
Happenings OfPlay(Play play);
Happenings OfUpgrade(CardGrade grade);                           // a card has reached it
Happenings OfLevelup(int levels, std::vector<int32_t> results);  // a card has taken in others
Happenings OfFriendship(int artist, int level);  // a member's benefit was unlocked; that is the level now

// Most missions end at their target. An achievement counts on for the next step, unless it is the last.
int64_t Advance(const Standing& before, int amount);
int64_t AdvanceAchievement(const Standing& before, int amount, bool isLast);

}
}
