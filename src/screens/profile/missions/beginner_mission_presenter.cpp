/*
 * Shows the beginner missions in an achievement popup with its own layout. Run loads the missions,
 * builds the rows and waits for the popup to finish. A click on a row either follows the mission's
 * link or claims its reward, depending on the status. After a claim the rows are rebuilt with
 * animation, and the missions are then loaded again.
 */
#include "screens/profile/missions/beginner_mission_presenter.h"

#include "basic/locale_control.h"
#include "network/api_except_control.h"
#include "screens/profile/missions/mission_list.h"
#include "state/profile/beginner_mission_control.h"
#include "wire/response_code.h"

#include <algorithm>

namespace velmorine {
namespace {

using Status = BeginnerMissionStatus;

constexpr int beginnerTextId = 7300;

MissionRows MakeBeginnerMissionRows(bool isAnimation) {
    MissionRows rows;
    for (const BeginnerMission* mission : BeginnerMissionControl::DisplayList) {
        auto& row = rows.emplace_back();
        row.type = mission->IconType(), row.name = mission->Name(), row.description = mission->Description();
        row.value = mission->CurrentValue, row.valueMax = mission->ValueMax();
        // A mission can lack reward data; its row then keeps the default product.
        if (mission->Data)
            row.productParam =
                ProductView::Param::From(*mission->Data, mission->Data->RewardIconPath(), /*isName=*/true);
        // A row is claimable only in BeforeReward and completed only in Complete, so a mission in
        // progress has both flags false.
        row.isReceive = mission->Status == Status::BeforeReward;
        row.isCompleted = mission->Status == Status::Complete, row.isAnimation = isAnimation;
        row.btnShortcutString = LocaleControl::GetString(scheduleTextId, LocaleType::Button, 0);
        row.btnReceiveString = LocaleControl::GetString(scheduleTextId, LocaleType::Button, 1);
        // HandleRowClick finds the mission by this code.
        row.optionalIndex = mission->Code;
    }
    return rows;
}

// Returns false after passing the failure to ApiExceptControl, so callers only need to stop and
// mustn't report it again.
host::Async<bool> LoadMissions() {
    const int responseCode = co_await AwaitWithLoadingIndicator(BeginnerMissionControl::GetBeginnerMissions());
    if (responseCode != ResponseCode::OK) ApiExceptControl::Except(responseCode);
    co_return responseCode == ResponseCode::OK;
}

host::Routine HandleRowClick(Ref<AchievementPopup> popup, int16_t missionCode) {
    const auto it = std::ranges::find(BeginnerMissionControl::WholeList, missionCode, &BeginnerMission::Code);
    // Clicks with a code that isn't in the list are ignored.
    if (it == BeginnerMissionControl::WholeList.end()) co_return;
    PlaySound(PopupSoundType::Select);
    // A mission in progress opens its link and then leaves through the next check. A completed one
    // leaves there too, after just the sound.
    if (it->Status == Status::Progress) FollowShortcut(popup, it->Uri());
    if (it->Status != Status::BeforeReward) co_return;
    // Without OK there is nothing to show, and the rows stay as they are.
    if (co_await AwaitWithLoadingIndicator(BeginnerMissionControl::GetReward(*it)) != ResponseCode::OK) co_return;
    co_await ShowRewards(popup, &MakeBeginnerMissionRows);
    co_await LoadMissions();  // gets the current progress from the server
}

}

host::Routine BeginnerMissionPresenter::Run() {
    if (!co_await LoadMissions()) co_return CloseWithoutResult();  // the error popup restarts the game when closed
    AchievementPopup::Param param;
    param.cellParams = MakeBeginnerMissionRows(/*isAnimation=*/false);
    co_await velmorine::Show<AchievementPopup>(
        "Popup_BeginnerMission", param, beginnerTextId, [](AchievementPopup& popup) {
            popup.BindEvent(AchievementPopup::EventType::Button,
                            [&popup](int missionCode) { popup.Start(HandleRowClick(&popup, int16_t(missionCode))); });
        });
    // Comes after the popup has finished, so that claims made in it are already reflected in the
    // missions.
    BeginnerMissionControl::CheckNewMark();
    Close(true);
}

}
