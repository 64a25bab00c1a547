/*
 * Keeps the player's rank missions in DisplayList and advances them on this device. Loading them
 * passes the server's entries to Open, which replaces the list; game actions then reach it through
 * GetMission, which raises the values of matching missions. Both ways of advancing in rank end in
 * FinishAdvancement, which empties the list and delivers the rewards. The flag for a mission's
 * animation lives in Preferences instead of in the list.
 */
#include "state/profile/advancement_control.h"

#include "foundation/preferences.h"
#include "masterdata/player/ask.h"
#include "network/command/account.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/tracking_control.h"
#include "state/platform/tracking_business_control.h"
#include "state/rewards/provide_control.h"

#include <algorithm>

namespace velmorine {

void Advancement::IncreaseValue(int amount) {
    if (IsCompleted || amount < 1) return;
    Value = missions::CalculateNewValue({Value, ValueMax()}, amount);
    // Without a level row, ValueMax() is 0 and any value from 0 up would count as complete.
    // GetMission never gets here in that case, because MissionData() is then null too.
    IsCompleted = Value >= ValueMax();
    if (IsCompleted) SetAnimation(true);
}

// The key holds the mission's index but not its level, so the missions of the next rank use the
// same flags again.
static std::string AnimationKey(const Advancement& mission) { return "fawfwafwef" + std::to_string(mission.Index); }
bool Advancement::IsAnimation() const { return Preferences::GetText(AnimationKey(*this)) == "True"; }
void Advancement::SetAnimation(bool isAnimation) const {
    Preferences::SetText(AnimationKey(*this), isAnimation ? "True" : "False");
}

void AdvancementControl::Open(const std::vector<LevelUpMissionEntity>& missions) {
    Close();
    IsOpened = true;
    // The entries carry no level of their own, so each takes the player's level at this moment and
    // looks up its table row with it from then on.
    for (auto& [index, value, isCompleted] : missions)
        DisplayList.push_back({UserControl::Level(), index, value, isCompleted});
    StableSortBy(DisplayList, &velmorine::Advancement::Index);
}
void AdvancementControl::Close() {
    IsOpened = false;
    DisplayList.clear();
}

AdvancementControl::Code AdvancementControl::GetAdvancement() { return Ask(AccountCommand::getAdvancement(), &Open); }

host::Routine AdvancementControl::CheckAdvancement(bool canAdvance) {
    if (!canAdvance) co_return;
    // This local variable lives until the coroutine ends, so it spans the wait for the response.
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    if (co_await GetAdvancement() == ResponseCode::OK) UserControl::CanAdvancement.Set(true);
}

static host::Routine FinishAdvancement(std::vector<RecentProvide> rewards) {
    // This must come before Close(), which empties the list that the loop needs to find the flags.
    for (auto& mission : AdvancementControl::DisplayList) mission.SetAnimation(false);
    UserControl::CanAdvancement.Set(false);
    TrackingBusinessControl::SendProvideList(rewards, "Normal", "LevelupMission", "LevelupMission");
    AdvancementControl::Close();
    co_await ProvideControl::Deliver({{"all", std::move(rewards)}});
}

AdvancementControl::Code AdvancementControl::Advancement() {
    return Ask(AccountCommand::advancement(), &FinishAdvancement);
}

AdvancementControl::Code AdvancementControl::ImmediatelyAdvancement(int price) {
    return Ask(AccountCommand::immediatelyAdvancement(), [price](std::vector<RecentProvide> rewards) {
        // The price is deducted in the handler that receives the rewards, not when the request is
        // sent.
        UserControl::DecreaseDiamond(price);
        TrackingControl::TrackEvent("01_economy", "05_useDiamond", "Normal", "LevelupMission", "Quantity", price,
                                    "LevelupMission", price);
        return FinishAdvancement(std::move(rewards));
    });
}

void AdvancementControl::GetMission(MissionType type, const MissionIncreaseFunction& getIncrease) {
    for (auto& advancement : DisplayList)
        if (const Mission* mission = advancement.MissionData();
            mission && !advancement.IsCompleted && mission->Type() == type)
            advancement.IncreaseValue(getIncrease(*mission));
}

}
