#include "goods.h"
#include "missions.h"
#include "network/command/account.h"

#include <algorithm>

// After the last level of a rank, players must advance to the next one: by completing three missions, whose progress
// starts then, or immediately for diamonds.
namespace velmorine::server {
namespace {

struct LevelMissionDone {
    int64_t value = 0;
    static void Fields(auto& f) { f("value", &LevelMissionDone::value); }
};
constexpr Shelf<LevelMissionDone> levelMissionCounts{"advancement"};  // key: 0 to 2, the mission's number

struct RankMission {
    int16_t code;
    int32_t target;
};
std::array<RankMission, 3> MissionsOf(const Visit& visit) {
    const UserLevelData& level = visit.Row(levels, visit.player.level);
    return {{{level.mission1, level.missionValue1},
             {level.mission2, level.missionValue2},
             {level.mission3, level.missionValue3}}};
}

std::vector<LevelUpMissionEntity> ListLevelMissions(Visit& visit) {
    std::vector<LevelUpMissionEntity> all;
    for (const RankMission& mission : MissionsOf(visit)) {
        const int16_t number = int16_t(all.size());
        const int64_t value = visit.Get(levelMissionCounts, number).value_or(LevelMissionDone()).value;
        all.push_back({number, value, visit.player.canPromotion && value >= mission.target});
    }
    return all;
}

Rewards Advance(Visit& visit) {
    const UserLevelData& level = visit.Row(levels, visit.player.level);
    visit.player.canPromotion = false;
    for (int number = 0; number < 3; ++number) visit.Remove(levelMissionCounts, number);
    Rewards rewards;
    if (level.item) GiveItem(visit, rewards, level.item, level.quantity);
    RiseTo(visit, visit.Row(levels, int16_t(level.code + 1)));
    return rewards;
}

// The showcase player is at the end of a rank, and has completed one of the three missions.
void ShowAdvancement(Visit& visit) {
    const UserLevelData& level = visit.Row(levels, int16_t{10});
    visit.player.level = level.code, visit.player.exp = level.expAccrue + level.exp, visit.player.canPromotion = true;
    visit.player.maxCardInvenCount = level.inventoryMax;
    int number = 0;
    for (const RankMission& mission : MissionsOf(visit)) {
        visit.Put(levelMissionCounts, number,
                  LevelMissionDone{number == 0 ? mission.target : mission.target * number / 3});
        ++number;
    }
}

}

void CountForRank(Visit& visit, const MissionAmount& amount) {
    if (!visit.player.canPromotion) return;
    for (int number = 0; const RankMission& mission : MissionsOf(visit)) {
        const missions::Standing before{visit.Get(levelMissionCounts, number).value_or(LevelMissionDone()).value,
                                        mission.target};
        const int64_t now = missions::Advance(before, amount(mission.code, before));
        if (now != before.value) visit.Put(levelMissionCounts, number, LevelMissionDone{now});
        ++number;
    }
}

void AddAdvancement(Rules& rules) {
    rules.ForShowcase(ShowAdvancement);
    rules.On(AccountCommand::getAdvancement, ListLevelMissions);
    rules.On(AccountCommand::advancement, [](Visit& visit) {
        Demand(visit.player.canPromotion &&
               std::ranges::all_of(ListLevelMissions(visit), &LevelUpMissionEntity::isComplete));
        return Advance(visit);
    });
    rules.On(AccountCommand::immediatelyAdvancement, [](Visit& visit) {
        Demand(visit.player.canPromotion);
        Pay(visit, Money::Diamond, visit.Row(levels, visit.player.level).missionPrice);
        return Advance(visit);
    });
}

}
