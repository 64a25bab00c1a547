#include "goods.h"
#include "missions.h"
#include "network/command/attendance.h"

#include <algorithm>

// Missions for the first days. All are available at once, and each can be completed once.
namespace velmorine::server {
namespace {

constexpr Sheet<BeginnerMissionData> beginnerMissions{"beginnermissiondata"};

enum BeginnerMissionStatus { Progress = 1, BeforeReward, Complete };

struct BeginnerMissionDone {
    int32_t value = 0;
    bool isTaken = false;
    static void Fields(auto& f) {
        f("value", &BeginnerMissionDone::value), f("isTaken", &BeginnerMissionDone::isTaken);
    }
};
constexpr Shelf<BeginnerMissionDone> beginnerMissionCounts{"beginner"};  // key: mission code

BeginnerMissionStatus BeginnerStatusOf(const BeginnerMissionData& mission, const BeginnerMissionDone& count) {
    return count.isTaken ? Complete : count.value >= mission.value ? BeforeReward : Progress;
}

std::vector<BeginnerMissionEntity> ListBeginnerMissions(RequestContext& context) {
    std::vector<BeginnerMissionEntity> all;
    for (const BeginnerMissionData& mission : context.content.Rows(beginnerMissions)) {
        const BeginnerMissionDone count =
            context.Get(beginnerMissionCounts, mission.code).value_or(BeginnerMissionDone());
        all.push_back({mission.code, BeginnerStatusOf(mission, count), count.value, mission.value});
    }
    return all;
}

BeginnerMissionCountEntity StatusOfAll(RequestContext& context) {
    BeginnerMissionCountEntity all;
    for (const BeginnerMissionEntity& mission : ListBeginnerMissions(context))
        all.notCompletedMission += mission.status == Progress,
            all.beforeRewardMission += mission.status == BeforeReward;
    return all;
}

Rewards RewardBeginnerMission(RequestContext& context, int64_t code) {
    const BeginnerMissionData& mission = context.Row(beginnerMissions, code);
    BeginnerMissionDone count = context.Get(beginnerMissionCounts, code).value_or(BeginnerMissionDone());
    Require(BeginnerStatusOf(mission, count) == BeforeReward);
    count.isTaken = true;
    context.Put(beginnerMissionCounts, code, count);
    Rewards rewards;
    GiveItem(context, rewards, mission.item, mission.quantity);
    Count(context, MissionType::BEGINNER_MISSION_COMPLETE);
    return rewards;
}

// In the showcase, some missions are completed, and some rewards are ready to be collected.
void ShowMissions(RequestContext& context) {
    int number = 0;
    for (const BeginnerMissionData& mission : context.content.Rows(beginnerMissions)) {
        const int part = number++ % 4;  // thirds of the target
        context.Put(beginnerMissionCounts, mission.code,
                    BeginnerMissionDone{mission.value * std::min(part, 3) / 3, part == 3 && number > 4});
    }
}

}

void CountForBeginner(RequestContext& context, const MissionAmount& amount) {
    for (const BeginnerMissionData& mission : context.content.Rows(beginnerMissions)) {
        if (amount(mission.conditionCode, {0, mission.value}) < 1) continue;  // skips unrelated missions
        BeginnerMissionDone count = context.Get(beginnerMissionCounts, mission.code).value_or(BeginnerMissionDone());
        const missions::Standing before{count.value, mission.value};
        count.value = int32_t(missions::Advance(before, amount(mission.conditionCode, before)));
        if (count.value != before.value) context.Put(beginnerMissionCounts, mission.code, count);
    }
}

void AddBeginnerMissions(Rules& rules) {
    rules.ForShowcase(ShowMissions);
    rules.On(BeginnerMissionCommand::getBeginnerMissionList, ListBeginnerMissions);
    rules.On(BeginnerMissionCommand::getBeginnerMissionStatus, StatusOfAll);
    rules.On(BeginnerMissionCommand::takeBeginnerMissionReward, RewardBeginnerMission);
}

}
