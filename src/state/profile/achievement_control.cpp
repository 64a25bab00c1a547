/*
 * Keeps the player's achievements and their display order, advances them during play and claims
 * their rewards. Open fills Map from the server's entities, and UpdateDisplayList builds the lists
 * of pointers into it. GetMission and GetMission2 raise values locally through DisplayList and
 * then refresh the badge, while GetReward replaces an achievement with the state that the server
 * returns.
 */
#include "state/profile/achievement_control.h"

#include "masterdata/player/ask.h"
#include "network/command/account.h"
#include "network/command/profile.h"
#include "state/platform/tracking_business_control.h"
#include "state/profile/mission_control.h"
#include "state/rewards/provide_control.h"

#include <algorithm>

namespace velmorine {

void Achievement::SetAchievement(const AchievementEntity& entity) {
    // Data becomes null if the table has no row for the code, so users of Data must check it.
    Data = AchievementDataWrapper::GetData(entity.achievementCode);
    Value = entity.value, IsLast = entity.isLast, IsCompleted = entity.isComplete;
}
void Achievement::IncreaseValue(int amount) {
    Value = missions::CalculateNewAchievementValue({Value, ValueMax()}, amount, IsLast);
}

void AchievementControl::Open(const std::vector<AchievementEntity>& achievements) {
    Close();
    IsOpened = true;
    for (const AchievementEntity& entity : achievements)
        if (AchievementDataWrapper::GetData(entity.achievementCode)) Map.emplace_back().SetAchievement(entity);
    UpdateDisplayList();
}
void AchievementControl::Close() {
    IsOpened = false;
    DisplayList.clear(), CompleteList.clear(), Map.clear();
}

void AchievementControl::UpdateDisplayList() {
    if (!IsOpened) return;
    std::vector<Achievement*> claimable, inProgress;
    CompleteList.clear();
    for (Achievement& achievement : Map) {
        if (!achievement.Data) continue;  // the table has no row for this achievement's current step
        // IsCompleted is tested first, so a finished achievement never counts as claimable, even
        // if its value has reached the target.
        auto& group = achievement.IsCompleted ? CompleteList : achievement.IsReceive() ? claimable : inProgress;
        group.push_back(&achievement);
    }
    DisplayList.clear();
    for (auto* group : {&claimable, &inProgress, &CompleteList}) {
        // Within a group, achievements are sorted by Index, and equal ones keep the order of Map.
        // The groups then follow each other: claimable, in progress, completed.
        StableSortBy(*group, &Achievement::Index);
        DisplayList.insert(DisplayList.end(), group->begin(), group->end());
    }
}

bool AchievementControl::IsUpdateDisplayList() {
    return std::ranges::any_of(DisplayList, [now = TimeControl::CurrentTime()](const Achievement* achievement) {
        return achievement->Data && achievement->Data->IsTimeLimit() && !achievement->Data->IsDisplayed(now);
    });
}

std::vector<int64_t> AchievementControl::GetAchievemtList() {
    std::vector<int64_t> codes;
    for (const Achievement& achievement : Map) codes.push_back(achievement.Code());
    return codes;
}

AchievementControl::Code AchievementControl::GetAchievements() { return Ask(MyRoomCommand::getAchievements(), &Open); }
AchievementControl::Code AchievementControl::CheckAchievementsRefresh() {
    return Ask(MyRoomCommand::checkAchievement(GetAchievemtList()), [] {});
}

AchievementControl::Code AchievementControl::GetReward(const Achievement& achievement) {
    // The code is copied because the response comes later, when Open or Close may have destroyed
    // the achievement behind the reference. The handler looks it up in Map again, and delivers the
    // reward even if it is no longer there.
    const int64_t achievementCode = achievement.Code();
    return Ask(MyRoomCommand::rewardAchievement(achievementCode),
               [achievementCode](AchievementRewardEntity response) -> host::Routine {
                   const auto found = std::ranges::find(Map, achievementCode, &Achievement::Code);
                   if (found != Map.end()) found->SetAchievement(response);
                   UpdateDisplayList();
                   // Tracking must come before the delivery, which moves the rewards out of the
                   // response.
                   TrackingBusinessControl::SendProvideList(response.reward, "Normal", "Achievement", "Achievement");
                   co_await ProvideControl::Deliver({{"all", std::move(response.reward)}});
               });
}

AchievementControl::Code AchievementControl::AchieveSNSSharing() {
    return Ask(AccountCommand::share(), &MissionControl::SNSSharing);
}

void AchievementControl::GetMission(MissionType type, const MissionIncreaseFunction& getIncrease) {
    GetMission2(type, [&](const Progress& progress) { return getIncrease(progress.mission); });
}
void AchievementControl::GetMission2(MissionType type, const std::function<int(const Progress&)>& getIncrease) {
    if (!IsOpened) return;
    // Only values change here. An achievement that reaches its target keeps its place in
    // DisplayList until UpdateDisplayList runs again.
    for (Achievement* achievement : DisplayList)
        if (const Mission* mission = achievement->MissionData();
            mission && !achievement->IsCompleted && mission->Type() == type)
            achievement->IncreaseValue(getIncrease({*mission, achievement->Value, achievement->ValueMax()}));
    CheckNewMark();
}

void AchievementControl::CheckNewMark() {
    // Completed achievements are excluded, because their value may still meet the target although
    // nothing is left to claim.
    IsNewMark.Set(std::ranges::any_of(
        DisplayList, [](auto* achievement) { return !achievement->IsCompleted && achievement->IsReceive(); }));
    // The badge on the "My Room" button also covers achievements.
    UpdateTunnel::Notify(NewMark::Update, {"MyRoom"});
}

}
