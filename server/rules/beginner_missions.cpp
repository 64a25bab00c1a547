/*
 * Tracks one-time missions, each with a stored progress value and a flag for the collected reward.
 * UpdateBeginnerMissions raises the values in response to events in the game. GetMissionStatus
 * derives the status from the record, so the list, the counts and the collection of rewards agree
 * on it. A mission without a record counts as not started. Collecting a reward sets the flag and
 * is itself reported as an event for missions.
 */
#include "goods.h"
#include "missions.h"
#include "network/command/attendance.h"

#include <algorithm>

// Missions for new players. All of them are available from the start, and each can only be completed once.
namespace velmorine::server {
namespace {

constexpr Sheet<BeginnerMissionData> beginnerMissionSheet{"beginnermissiondata"};

enum BeginnerMissionStatus { Progress = 1, BeforeReward, Complete };

struct BeginnerMissionProgress {
    int32_t value = 0;
    bool isRewarded = false;
    static void VisitFields(auto& visit) {
        visit("value", &BeginnerMissionProgress::value), visit("isTaken", &BeginnerMissionProgress::isRewarded);
    }
};
constexpr Shelf<BeginnerMissionProgress> beginnerMissionProgress{"beginner"};  // key: mission code

BeginnerMissionStatus GetMissionStatus(const BeginnerMissionData& mission, const BeginnerMissionProgress& progress) {
    // The flag must be checked first, because the value still meets the target after the reward
    // was collected.
    return progress.isRewarded ? Complete : progress.value >= mission.value ? BeforeReward : Progress;
}

std::vector<BeginnerMissionEntity> ListBeginnerMissions(RequestContext& context) {
    std::vector<BeginnerMissionEntity> missionList;
    for (const BeginnerMissionData& mission : context.content.Rows(beginnerMissionSheet)) {
        const BeginnerMissionProgress progress =
            context.Get(beginnerMissionProgress, mission.code).value_or(BeginnerMissionProgress());
        missionList.push_back({mission.code, GetMissionStatus(mission, progress), progress.value, mission.value});
    }
    return missionList;
}

// Missions whose reward has been collected are in neither count.
BeginnerMissionCountEntity CountBeginnerMissions(RequestContext& context) {
    BeginnerMissionCountEntity counts;
    for (const BeginnerMissionEntity& mission : ListBeginnerMissions(context))
        counts.notCompletedMission += mission.status == Progress,
            counts.beforeRewardMission += mission.status == BeforeReward;
    return counts;
}

Rewards CollectBeginnerMissionReward(RequestContext& context, int64_t missionCode) {
    const BeginnerMissionData& mission = context.RequireRow(beginnerMissionSheet, missionCode);
    BeginnerMissionProgress progress =
        context.Get(beginnerMissionProgress, missionCode).value_or(BeginnerMissionProgress());
    Require(GetMissionStatus(mission, progress) == BeforeReward);
    progress.isRewarded = true;
    // Saved before the calls below, because UpdateBeginnerMissions writes whole records to the
    // same shelf. If an update ran in between, saving this copy later would undo it.
    context.Put(beginnerMissionProgress, missionCode, progress);
    Rewards rewards;
    GiveItem(context, rewards, mission.item, mission.quantity);
    AdvanceMissions(context, MissionType::BEGINNER_MISSION_COMPLETE);
    return rewards;
}

// Puts the demo account's missions at different stages. One has a reward to collect.
void SetUpDemoBeginnerMissions(RequestContext& context) {
    int missionNumber = 0;
    for (const BeginnerMissionData& mission : context.content.Rows(beginnerMissionSheet)) {
        // With a target of 10, four missions in a row get 0, 3, 6 and 10. `missionNumber` has
        // already been raised when it is compared with 4, so the fourth mission keeps its reward
        // to collect, while the eighth counts as collected.
        const int progressThirds = missionNumber++ % 4;  // progress in thirds of the mission's target
        context.Put(beginnerMissionProgress, mission.code,
                    BeginnerMissionProgress{mission.value * std::min(progressThirds, 3) / 3,
                                            progressThirds == 3 && missionNumber > 4});
    }
}

}

void UpdateBeginnerMissions(RequestContext& context, const MissionIncreaseFunction& getIncrease) {
    for (const BeginnerMissionData& mission : context.content.Rows(beginnerMissionSheet)) {
        // This asks for the increase at zero progress, before the record is loaded. `getIncrease`
        // must therefore return at least 1 here for each mission that the event can advance, or
        // the mission is skipped whatever its real progress is.
        if (getIncrease(mission.conditionCode, {0, mission.value}) < 1) continue;  // skips unrelated missions early
        BeginnerMissionProgress progress =
            context.Get(beginnerMissionProgress, mission.code).value_or(BeginnerMissionProgress());
        const missions::MissionProgress oldProgress{progress.value, mission.value};
        progress.value =
            int32_t(missions::CalculateNewValue(oldProgress, getIncrease(mission.conditionCode, oldProgress)));
        if (progress.value != oldProgress.value) context.Put(beginnerMissionProgress, mission.code, progress);
    }
}

void AddBeginnerMissionRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoBeginnerMissions);
    rules.AddHandler(BeginnerMissionCommand::getBeginnerMissionList, ListBeginnerMissions);
    rules.AddHandler(BeginnerMissionCommand::getBeginnerMissionStatus, CountBeginnerMissions);
    rules.AddHandler(BeginnerMissionCommand::takeBeginnerMissionReward, CollectBeginnerMissionReward);
}

}
