#include "goods.h"
#include "missions.h"
#include "network/command/attendance.h"

#include <algorithm>

// Missions for the first days. All are under way at once, and each is done once.
namespace velmorine::server {
namespace {

constexpr Sheet<BeginnerMissionData> sheet{"beginnermissiondata"};

enum Status { Progress = 1, BeforeReward, Complete };

struct Done {
    int32_t value = 0;
    bool isTaken = false;
    static void Fields(auto& f) { f("value", &Done::value), f("isTaken", &Done::isTaken); }
};
constexpr Shelf<Done> counts{"beginner"};  // by the missions' codes

Status StatusOf(const BeginnerMissionData& mission, const Done& count) {
    return count.isTaken ? Complete : count.value >= mission.value ? BeforeReward : Progress;
}

std::vector<BeginnerMissionEntity> List(Visit& visit) {
    std::vector<BeginnerMissionEntity> all;
    for (const BeginnerMissionData& mission : visit.content.Rows(sheet)) {
        const Done count = visit.Get(counts, mission.code).value_or(Done());
        all.push_back({mission.code, StatusOf(mission, count), count.value, mission.value});
    }
    return all;
}

BeginnerMissionCountEntity StatusOfAll(Visit& visit) {
    BeginnerMissionCountEntity all;
    for (const BeginnerMissionEntity& mission : List(visit))
        all.notCompletedMission += mission.status == Progress,
            all.beforeRewardMission += mission.status == BeforeReward;
    return all;
}

Rewards Reward(Visit& visit, int64_t code) {
    const BeginnerMissionData& mission = visit.Row(sheet, code);
    Done count = visit.Get(counts, code).value_or(Done());
    Demand(StatusOf(mission, count) == BeforeReward);
    count.isTaken = true;
    visit.Put(counts, code, count);
    Rewards rewards;
    GiveItem(visit, rewards, mission.item, mission.quantity);
    Count(visit, MissionType::BEGINNER_MISSION_COMPLETE);
    return rewards;
}

// Some are done, and rewards wait.
void ShowMissions(Visit& visit) {
    int number = 0;
    for (const BeginnerMissionData& mission : visit.content.Rows(sheet)) {
        const int part = number++ % 4;  // of three
        visit.Put(counts, mission.code, Done{mission.value * std::min(part, 3) / 3, part == 3 && number > 4});
    }
}

}

void CountForBeginner(Visit& visit, const MissionAmount& amount) {
    for (const BeginnerMissionData& mission : visit.content.Rows(sheet)) {
        if (amount(mission.conditionCode, {0, mission.value}) < 1) continue;  // most are about something else
        Done count = visit.Get(counts, mission.code).value_or(Done());
        const missions::Standing before{count.value, mission.value};
        count.value = int32_t(missions::Advance(before, amount(mission.conditionCode, before)));
        if (count.value != before.value) visit.Put(counts, mission.code, count);
    }
}

void AddBeginnerMissions(Rules& rules) {
    rules.ForShowcase(ShowMissions);
    rules.On(BeginnerMissionCommand::getBeginnerMissionList, List);
    rules.On(BeginnerMissionCommand::getBeginnerMissionStatus, StatusOfAll);
    rules.On(BeginnerMissionCommand::takeBeginnerMissionReward, Reward);
}

}
