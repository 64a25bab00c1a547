/*
 * Holds the beginner missions and moves them from Progress to BeforeReward when the goal is
 * reached, and to Complete when the reward is claimed. WholeList owns the missions, while
 * DisplayList holds pointers into it in display order, so both must be rebuilt together. Player
 * actions arrive through GetMission, which also refreshes IsNewMark. Claiming a reward is itself
 * such an action and can advance other missions.
 */
#include "state/profile/beginner_mission_control.h"

#include "foundation/event/broadcast_tunnel.h"
#include "masterdata/player/ask.h"
#include "network/command/attendance.h"
#include "shell/tracking_control.h"
#include "state/platform/tracking_business_control.h"
#include "state/rewards/provide_control.h"

#include <algorithm>

namespace velmorine {

using Status = BeginnerMissionStatus;

BeginnerMission BeginnerMission::From(const BeginnerMissionEntity& entity) {
    // Data is null for a code without a table row. The goal that IncreaseValue checks is
    // ValueMax() from the table, not EndValue from the server.
    return {.Code = entity.code,
            .Data = BeginnerMissionDataWrapper::GetData(entity.code),
            .Status = BeginnerMissionStatus(entity.status),
            .CurrentValue = entity.currentValue,
            .EndValue = entity.endValue};
}

void BeginnerMission::IncreaseValue(int amount) {
    // As only missions in Progress change, one that has been claimed can't go back to
    // BeforeReward.
    if (Status != Status::Progress || amount < 1) return;
    CurrentValue = int(missions::CalculateNewValue({CurrentValue, ValueMax()}, amount));
    if (CurrentValue >= ValueMax()) Status = Status::BeforeReward;
}

void BeginnerMissionControl::Open(const std::vector<BeginnerMissionEntity>& missions) {
    Close();
    IsOpened = true;
    for (const BeginnerMissionEntity& entity : missions) WholeList.push_back(BeginnerMission::From(entity));
    UpdateDisplayList();
}
void BeginnerMissionControl::Close() {
    IsOpened = false;
    // The lists are cleared together, since DisplayList's pointers would dangle without the
    // missions in WholeList.
    DisplayList.clear(), WholeList.clear();
}

void BeginnerMissionControl::UpdateDisplayList() {
    constexpr auto getStatusOrder = [](Status status) {
        return status == Status::BeforeReward ? 1
               : status == Status::Progress   ? 2
               : status == Status::Complete   ? 3
                                              : 100;
    };
    DisplayList.clear();
    for (BeginnerMission& mission : WholeList) DisplayList.push_back(&mission);
    // Pairs compare by status first and by index second: a claimable mission with index 5 gives
    // (1, 5) and comes before one in progress with index 2, which gives (2, 2).
    StableSortBy(DisplayList,
                 [=](auto* mission) { return std::pair(getStatusOrder(mission->Status), mission->Index()); });
}

BeginnerMissionControl::Code BeginnerMissionControl::GetBeginnerMissions() {
    return Ask(BeginnerMissionCommand::getBeginnerMissionList(), &Open);
}

BeginnerMissionControl::Code BeginnerMissionControl::GetReward(const BeginnerMission& mission) {
    // The handler keeps the code instead of the reference, because `mission` may be gone once the
    // response arrives, for example if Open has refilled WholeList.
    return Ask(BeginnerMissionCommand::takeBeginnerMissionReward(mission.Code),
               [missionCode = mission.Code](std::vector<RecentProvide> rewards) -> host::Routine {
                   BeginnerMissionControlComplete(1);
                   for (BeginnerMission& entry : WholeList)
                       if (entry.Code == missionCode) entry.Status = Status::Complete;
                   // The list is sorted only now because both steps above can change a status, and
                   // with it the order.
                   UpdateDisplayList();
                   TrackingBusinessControl::SendProvideList(rewards, "Normal", "Beginners", "Beginners");
                   TrackingControl::TrackEvent(TrackingControl::TrackEventCategoryBeginnerMission,
                                               TrackingControl::TrackEventNameBeginnerMissionTakeReward, "", "",
                                               "Quantity", 1, "Normal", 1);
                   co_await ProvideControl::Deliver({{"all", std::move(rewards)}});
               });
}

BeginnerMissionControl::Code BeginnerMissionControl::CheckStatus() {
    return Ask(BeginnerMissionCommand::getBeginnerMissionStatus(), [](const BeginnerMissionCountEntity& missionCounts) {
        // This uses the server's counts and leaves the lists alone, so it also works before Open.
        // With no reward to claim and 2 missions not completed, the mark is off but the broadcast
        // still sends true.
        IsNewMark.Set(missionCounts.beforeRewardMission > 0);
        BroadcastTunnel<std::string, bool>::Notify(
            "jp.co.zevra.beginnermission",
            missionCounts.beforeRewardMission > 0 || missionCounts.notCompletedMission > 0);
    });
}

void BeginnerMissionControl::GetMission(MissionType type, const MissionIncreaseFunction& getIncrease) {
    // While the lists are empty, CheckNewMark would count 0 rewards and overwrite the mark that
    // CheckStatus has set.
    if (!IsOpened) return;
    for (BeginnerMission* beginnerMission : DisplayList)
        if (const Mission* mission = beginnerMission->MissionData(); mission && mission->Type() == type)
            beginnerMission->IncreaseValue(getIncrease(*mission));
    CheckNewMark();
}
void BeginnerMissionControl::BeginnerMissionControlComplete(int claimedCount) {
    // The callback ignores the mission, so its conditions play no part and every mission of this
    // type in progress gains the same amount.
    GetMission(MissionType::BEGINNER_MISSION_COMPLETE, [claimedCount](const Mission&) { return claimedCount; });
}

void BeginnerMissionControl::CheckNewMark() {
    IsNewMark.Set(std::ranges::count(WholeList, Status::BeforeReward, &BeginnerMission::Status));
}

}
