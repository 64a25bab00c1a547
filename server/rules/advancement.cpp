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
std::array<RankMission, 3> MissionsOf(const RequestContext& context) {
    const UserLevelData& level = context.Row(levels, context.player.level);
    return {{{level.mission1, level.missionValue1},
             {level.mission2, level.missionValue2},
             {level.mission3, level.missionValue3}}};
}

std::vector<LevelUpMissionEntity> ListLevelMissions(RequestContext& context) {
    std::vector<LevelUpMissionEntity> all;
    for (const RankMission& mission : MissionsOf(context)) {
        const int16_t number = int16_t(all.size());
        const int64_t value = context.Get(levelMissionCounts, number).value_or(LevelMissionDone()).value;
        all.push_back({number, value, context.player.canPromotion && value >= mission.target});
    }
    return all;
}

Rewards Advance(RequestContext& context) {
    const UserLevelData& level = context.Row(levels, context.player.level);
    context.player.canPromotion = false;
    for (int number = 0; number < 3; ++number) context.Remove(levelMissionCounts, number);
    Rewards rewards;
    if (level.item) GiveItem(context, rewards, level.item, level.quantity);
    RiseTo(context, context.Row(levels, int16_t(level.code + 1)));
    return rewards;
}

// The showcase player is at the end of a rank, and has completed one of the three missions.
void ShowAdvancement(RequestContext& context) {
    const UserLevelData& level = context.Row(levels, int16_t{10});
    context.player.level = level.code, context.player.exp = level.expAccrue + level.exp,
    context.player.canPromotion = true;
    context.player.maxCardInvenCount = level.inventoryMax;
    int number = 0;
    for (const RankMission& mission : MissionsOf(context)) {
        context.Put(levelMissionCounts, number,
                    LevelMissionDone{number == 0 ? mission.target : mission.target * number / 3});
        ++number;
    }
}

}

void CountForRank(RequestContext& context, const MissionAmount& amount) {
    if (!context.player.canPromotion) return;
    for (int number = 0; const RankMission& mission : MissionsOf(context)) {
        const missions::Standing before{context.Get(levelMissionCounts, number).value_or(LevelMissionDone()).value,
                                        mission.target};
        const int64_t now = missions::Advance(before, amount(mission.code, before));
        if (now != before.value) context.Put(levelMissionCounts, number, LevelMissionDone{now});
        ++number;
    }
}

void AddAdvancement(Rules& rules) {
    rules.ForShowcase(ShowAdvancement);
    rules.On(AccountCommand::getAdvancement, ListLevelMissions);
    rules.On(AccountCommand::advancement, [](RequestContext& context) {
        Require(context.player.canPromotion &&
                std::ranges::all_of(ListLevelMissions(context), &LevelUpMissionEntity::isComplete));
        return Advance(context);
    });
    rules.On(AccountCommand::immediatelyAdvancement, [](RequestContext& context) {
        Require(context.player.canPromotion);
        Pay(context, Money::Diamond, context.Row(levels, context.player.level).missionPrice);
        return Advance(context);
    });
}

}
