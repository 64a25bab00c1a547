#include "state/profile/achievement_control.h"

#include "masterdata/player/ask.h"
#include "network/command/account.h"
#include "network/command/profile.h"
#include "state/platform/tracking_business_control.h"
#include "state/profile/mission_control.h"
#include "state/rewards/provide_control.h"

#include <algorithm>

namespace velmorine {

void Achievement::SetAchievement(const AchievementEntity& told) {
    Data = AchievementDataWrapper::GetData(told.achievementCode);
    Value = told.value, IsLast = told.isLast, IsCompleted = told.isComplete;
}
void Achievement::IncreaseValue(int value) { Value = missions::AdvanceAchievement({Value, ValueMax()}, value, IsLast); }

void AchievementControl::Open(const std::vector<AchievementEntity>& told) {
    Close();
    IsOpened = true;
    for (const AchievementEntity& each : told)
        if (AchievementDataWrapper::GetData(each.achievementCode)) Map.emplace_back().SetAchievement(each);
    UpdateDisplayList();
}
void AchievementControl::Close() {
    IsOpened = false;
    DisplayList.clear(), CompleteList.clear(), Map.clear();
}

void AchievementControl::UpdateDisplayList() {
    if (!IsOpened) return;
    std::vector<Achievement*> waiting, underWay;
    CompleteList.clear();
    for (Achievement& each : Map)
        if (each.Data)  // null if the table lacks the next step
            (each.IsCompleted ? CompleteList : each.IsReceive() ? waiting : underWay).push_back(&each);
    DisplayList.clear();
    for (auto* group : {&waiting, &underWay, &CompleteList}) {
        Arrange(*group, &Achievement::Index);
        DisplayList.insert(DisplayList.end(), group->begin(), group->end());
    }
}

bool AchievementControl::IsUpdateDisplayList() {
    return std::ranges::any_of(DisplayList, [now = TimeControl::CurrentTime()](const Achievement* each) {
        return each->Data && each->Data->IsTimeLimit() && !each->Data->IsDisplayed(now);
    });
}

std::vector<int64_t> AchievementControl::GetAchievemtList() {
    std::vector<int64_t> codes;
    for (const Achievement& each : Map) codes.push_back(each.Code());
    return codes;
}

AchievementControl::Code AchievementControl::GetAchievements() { return Ask(MyRoomCommand::getAchievements(), &Open); }
AchievementControl::Code AchievementControl::CheckAchievementsRefresh() {
    return Ask(MyRoomCommand::checkAchievement(GetAchievemtList()), [] {});
}

AchievementControl::Code AchievementControl::GetReward(const Achievement& achievement) {
    const int64_t code = achievement.Code();
    return Ask(MyRoomCommand::rewardAchievement(code), [code](AchievementRewardEntity next) -> host::Routine {
        const auto rewarded = std::ranges::find(Map, code, &Achievement::Code);
        if (rewarded != Map.end()) rewarded->SetAchievement(next);
        UpdateDisplayList();
        TrackingBusinessControl::SendProvideList(next.reward, "Normal", "Achievement", "Achievement");
        co_await ProvideControl::Deliver({{"all", std::move(next.reward)}});
    });
}

AchievementControl::Code AchievementControl::AchieveSNSSharing() {
    return Ask(AccountCommand::share(), &MissionControl::SNSSharing);
}

void AchievementControl::GetMission(MissionType type, const MissionAmount& amount) {
    GetMission2(type, [&](const Progress& each) { return amount(each.mission); });
}
void AchievementControl::GetMission2(MissionType type, const std::function<int(const Progress&)>& amount) {
    if (!IsOpened) return;
    for (Achievement* each : DisplayList)
        if (const Mission* mission = each->MissionData(); mission && !each->IsCompleted && mission->Type() == type)
            each->IncreaseValue(amount({*mission, each->Value, each->ValueMax()}));
    CheckNewMark();
}

void AchievementControl::CheckNewMark() {
    IsNewMark.Set(std::ranges::any_of(DisplayList, [](auto* each) { return !each->IsCompleted && each->IsReceive(); }));
    UpdateTunnel::Notify(NewMark::Update, {"MyRoom"});  // the button for this screen needs a badge, too
}

}
