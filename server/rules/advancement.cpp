/*
 * Lets a player leave a finished rank, either by completing its missions or by paying.
 * `canPromotion` in the player data gates everything: while it is false, mission updates are
 * ignored and both ways of advancing are refused. Mission events reach UpdateRankMissions, which
 * stores progress, and ListRankMissions compares that progress with the targets of the current
 * level. Both handlers end in AdvanceRank, which clears this state, gives the level's item and
 * raises the level.
 */
#include "goods.h"
#include "missions.h"
#include "network/command/account.h"

#include <algorithm>

// Each rank consists of several levels. At the end of a rank, players gain no more experience until they advance to the
// next one. To advance, they must pay diamonds or complete three missions, which start at the end of the rank.
namespace velmorine::server {
namespace {

struct RankMissionProgress {
    int64_t value = 0;
    static void VisitFields(auto& visit) { visit("value", &RankMissionProgress::value); }
};
constexpr Shelf<RankMissionProgress> rankMissionProgress{"advancement"};  // key: number of the mission, 0 to 2

struct RankMission {
    int16_t code;
    int32_t target;
};
// The missions depend on `player.level` at the time of the call. Code that changes the level must
// do so before asking for the new missions, and after it has finished with the old ones.
std::array<RankMission, 3> CurrentRankMissions(const RequestContext& context) {
    const UserLevelData& level = context.RequireRow(levelSheet, context.player.level);
    return {{{level.mission1, level.missionValue1},
             {level.mission2, level.missionValue2},
             {level.mission3, level.missionValue3}}};
}

std::vector<LevelUpMissionEntity> ListRankMissions(RequestContext& context) {
    std::vector<LevelUpMissionEntity> missionList;
    for (const RankMission& mission : CurrentRankMissions(context)) {
        const int16_t missionIndex = int16_t(missionList.size());
        const int64_t value = context.Get(rankMissionProgress, missionIndex).value_or(RankMissionProgress()).value;
        missionList.push_back({missionIndex, value, context.player.canPromotion && value >= mission.target});
    }
    return missionList;
}

// Checks nothing itself: callers must have verified the conditions and taken any payment.
Rewards AdvanceRank(RequestContext& context) {
    const UserLevelData& level = context.RequireRow(levelSheet, context.player.level);
    context.player.canPromotion = false;
    // The keys 0 to 2 are the same for every rank, so records left here would count towards the
    // missions of the next rank.
    for (int missionIndex = 0; missionIndex < 3; ++missionIndex) context.Remove(rankMissionProgress, missionIndex);
    Rewards rewards;
    if (level.item) GiveItem(context, rewards, level.item, level.quantity);
    RaiseLevel(context, context.RequireRow(levelSheet, int16_t(level.code + 1)));
    return rewards;
}

// Puts the demo account at the end of a rank, with one of the three missions completed.
void SetUpDemoRank(RequestContext& context) {
    const UserLevelData& level = context.RequireRow(levelSheet, int16_t{10});
    context.player.level = level.code, context.player.exp = level.expAccrue + level.exp,
    context.player.canPromotion = true;
    context.player.maxCardInvenCount = level.inventoryMax;
    int missionIndex = 0;
    // With a target of 10, the missions get 10, 3 and 6: the full target, then 10 * 1 / 3 and 10 *
    // 2 / 3, rounded down. The level must already be set here, because it decides which targets
    // are used.
    for (const RankMission& mission : CurrentRankMissions(context)) {
        context.Put(rankMissionProgress, missionIndex,
                    RankMissionProgress{missionIndex == 0 ? mission.target : mission.target * missionIndex / 3});
        ++missionIndex;
    }
}

}

void UpdateRankMissions(RequestContext& context, const MissionIncreaseFunction& getIncrease) {
    if (!context.player.canPromotion) return;
    for (int missionIndex = 0; const RankMission& mission : CurrentRankMissions(context)) {
        const missions::MissionProgress oldProgress{
            context.Get(rankMissionProgress, missionIndex).value_or(RankMissionProgress()).value, mission.target};
        const int64_t newValue = missions::CalculateNewValue(oldProgress, getIncrease(mission.code, oldProgress));
        if (newValue != oldProgress.value)
            context.Put(rankMissionProgress, missionIndex, RankMissionProgress{newValue});
        ++missionIndex;
    }
}

void AddAdvancementRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoRank);
    rules.AddHandler(AccountCommand::getAdvancement, ListRankMissions);
    rules.AddHandler(AccountCommand::advancement, [](RequestContext& context) {
        Require(context.player.canPromotion &&
                std::ranges::all_of(ListRankMissions(context), &LevelUpMissionEntity::isComplete));
        return AdvanceRank(context);
    });
    rules.AddHandler(AccountCommand::immediatelyAdvancement, [](RequestContext& context) {
        Require(context.player.canPromotion);
        // The price belongs to the level being left, so it must be looked up and paid before
        // AdvanceRank raises the level.
        Pay(context, Currency::Diamond, context.RequireRow(levelSheet, context.player.level).missionPrice);
        return AdvanceRank(context);
    });
}

}
