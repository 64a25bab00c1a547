/*
 * Shows the achievements in a popup and lets the player claim their rewards. Run asks the server
 * whether the list is outdated, downloads it if so, updates the display list and builds the
 * popup's rows from it, in that order. While the popup is open, each button event starts a
 * coroutine that claims a reward, and another coroutine checks every frame for expired
 * achievements. They share AchievementControl::DisplayList, from which the rows are rebuilt after
 * a claim or a reload.
 */
#include "screens/profile/missions/achievement_presenter.h"

#include "basic/locale_control.h"
#include "network/api_except_control.h"
#include "screens/profile/missions/mission_list.h"
#include "shared_ui/view_control.h"
#include "shell/time_control.h"
#include "state/profile/achievement_control.h"
#include "wire/response_code.h"

#include <algorithm>
#include <set>

namespace velmorine {
namespace {

constexpr int achievementTextId = 5602, outdatedListTextId = 6108, rewardClaimedTextId = 5012;

MissionRows MakeAchievementRows(bool isAnimation) {
    MissionRows rows;
    for (const Achievement* achievement : AchievementControl::DisplayList) {
        auto& row = rows.emplace_back();
        const Mission* mission = achievement->MissionData();
        // Friendship achievements cap the displayed value at the maximum: with a value of 12 and a
        // maximum of 10 the row gets 10, while other types keep 12. An achievement without mission
        // data counts as another type.
        const bool isFriendship = mission && mission->Type() == MissionType::FRIENDSHIP_LEVELUP;
        row.type = achievement->Type(), row.name = achievement->Name(), row.description = achievement->Description();
        row.value = isFriendship ? std::min(achievement->Value, achievement->ValueMax()) : achievement->Value;
        row.valueMax = achievement->ValueMax();
        row.productParam =
            ProductView::Param::From(*achievement->Data, achievement->Data->RewardIconPath(), /*isName=*/true);
        row.btnReceiveString = LocaleControl::GetString(achievementTextId, LocaleType::Button, 0);
        row.isReceive = achievement->IsReceive(), row.isCompleted = achievement->IsCompleted,
        row.isAnimation = isAnimation;
        // ClaimAchievement finds the achievement by this code, so it must be the code and not the
        // row's position.
        row.optionalIndex = achievement->Code();
    }
    return rows;
}

host::Routine ReloadAchievements(Ref<AchievementPopup> popup) {
    // Dereferences `popup`, which must therefore exist on entry. The guard lasts until the
    // coroutine ends, so it covers the notice, the download and the refresh.
    const PopupHideGuard hideGuard(*popup);
    co_await ViewControl::OpenNotice1BtnPopup(outdatedListTextId);
    co_await AwaitWithLoadingIndicator(AchievementControl::GetAchievements());
    // The popup may have gone away during the waits above, hence the check.
    if (popup) popup->Refresh(MakeAchievementRows(/*isAnimation=*/false));
}

// When an achievement expires, notifies the player once and reloads the list.
host::Routine ReloadWhenExpired(Ref<AchievementPopup> popup) {
    // The set is created once and outlives the frames, so it remembers every expired code already
    // reported while this coroutine runs.
    for (std::set<int64_t> reportedCodes;;) {
        co_await host::NextFrame();
        if (!popup->IsShown() || !AchievementControl::IsUpdateDisplayList()) continue;
        // insert() yields true only for a code that isn't in the set yet. An expired achievement
        // that is still listed after the reload therefore doesn't trigger a second notice, and two
        // that expire in the same frame share one. `|=` evaluates its right side even when the
        // flag is already true, so both codes are recorded.
        bool hasNewlyExpired = false;
        for (const Achievement* achievement : AchievementControl::DisplayList)
            if (achievement->Data->IsTimeLimit() && !achievement->Data->IsDisplayed(TimeControl::CurrentTime()))
                hasNewlyExpired |= reportedCodes.insert(achievement->Code()).second;
        if (hasNewlyExpired) co_await ReloadAchievements(popup);
    }
}

host::Routine ClaimAchievement(Ref<AchievementPopup> popup, int64_t achievementCode) {
    const auto it = std::ranges::find(AchievementControl::DisplayList, achievementCode, &Achievement::Code);
    // The list may have been reloaded since the row was drawn, so an unknown code is ignored.
    if (it == AchievementControl::DisplayList.end()) co_return;
    PlaySound(PopupSoundType::Select);
    // The server has the last word on a claim: it can report an outdated list or a reward that was
    // already claimed. Codes without a case of their own go to the general error handling.
    switch (const int responseCode = co_await AwaitWithLoadingIndicator(AchievementControl::GetReward(**it))) {
        case ResponseCode::OK: co_return co_await ShowRewards(popup, &MakeAchievementRows);
        case ResponseCode::NEED_ACHIEVEMENT_REFRESH: co_return co_await ReloadAchievements(popup);
        case ResponseCode::ARLEADY_REWARD_ACHIEVEMENT: {
            const PopupHideGuard hideGuard(*popup);
            co_await ViewControl::OpenNotice1BtnPopup(rewardClaimedTextId);
            co_return;
        }
        default: ApiExceptControl::Except(responseCode);
    }
}

}

host::Routine AchievementPresenter::Run() {
    // Check for updates, because the server also tracks progress that the game doesn't, such as diamonds spent.
    if (co_await AwaitWithLoadingIndicator(AchievementControl::CheckAchievementsRefresh()) ==
        ResponseCode::NEED_ACHIEVEMENT_REFRESH)
        co_await AwaitWithLoadingIndicator(AchievementControl::GetAchievements());
    // Has to follow the download and precede MakeAchievementRows, which reads the display list.
    AchievementControl::UpdateDisplayList();
    AchievementPopup::Param param;
    param.cellParams = MakeAchievementRows(/*isAnimation=*/false);
    co_await velmorine::Show<AchievementPopup>(param, achievementTextId, [](AchievementPopup& popup) {
        popup.BindEvent(AchievementPopup::EventType::Button, [&popup](int, const Argument& achievementCode) {
            popup.Start(ClaimAchievement(&popup, int64_t(achievementCode.number)));
        });
        popup.Start(ReloadWhenExpired(&popup));
    });
    Close(true);
}

}
