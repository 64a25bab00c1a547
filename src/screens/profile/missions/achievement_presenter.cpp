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

constexpr int achievementTexts = 5602, listIsOld = 6108, wasTaken = 5012;

MissionRows AchievementRows(bool isAnimation) {
    MissionRows rows;
    for (const Achievement* each : AchievementControl::DisplayList) {
        auto& row = rows.emplace_back();
        const Mission* mission = each->MissionData();
        const bool isFriendship = mission && mission->Type() == MissionType::FRIENDSHIP_LEVELUP;
        row.type = each->Type(), row.name = each->Name(), row.description = each->Description();
        row.value = isFriendship ? std::min(each->Value, each->ValueMax()) : each->Value;
        row.valueMax = each->ValueMax();
        row.productParam = ProductView::Param::Of(*each->Data, each->Data->RewardIconPath(), true);
        row.btnReceiveString = LocaleControl::GetString(achievementTexts, LocaleType::Button, 0);
        row.isReceive = each->IsReceive(), row.isCompleted = each->IsCompleted, row.isAnimation = isAnimation;
        row.optionalIndex = each->Code();
    }
    return rows;
}

host::Routine Reload(Ref<AchievementPopup> popup) {
    const HiddenPopup hidden(*popup);
    co_await ViewControl::OpenNotice1BtnPopup(listIsOld);
    co_await Waited(AchievementControl::GetAchievements());  // if it fails, the old list is kept
    if (popup) popup->Refresh(AchievementRows(false));
}

// Informs the player when an achievement has expired, and reloads the list. If the server still returns that
// achievement, it isn't reported again.
host::Routine WatchTime(Ref<AchievementPopup> popup) {
    for (std::set<int64_t> told;;) {
        co_await host::NextFrame();
        if (!popup->IsShown() || !AchievementControl::IsUpdateDisplayList()) continue;
        bool isNew = false;
        for (const Achievement* each : AchievementControl::DisplayList)
            if (each->Data->IsTimeLimit() && !each->Data->IsDisplayed(TimeControl::CurrentTime()))
                isNew |= told.insert(each->Code()).second;
        if (isNew) co_await Reload(popup);
    }
}

host::Routine Claim(Ref<AchievementPopup> popup, int64_t code) {
    const auto claimed = std::ranges::find(AchievementControl::DisplayList, code, &Achievement::Code);
    if (claimed == AchievementControl::DisplayList.end()) co_return;
    PlaySound(PopupSoundType::Select);
    switch (const int answer = co_await Waited(AchievementControl::GetReward(**claimed))) {
        case ResponseCode::OK: co_return co_await ShowRewards(popup, &AchievementRows);
        case ResponseCode::NEED_ACHIEVEMENT_REFRESH: co_return co_await Reload(popup);
        case ResponseCode::ARLEADY_REWARD_ACHIEVEMENT: {
            const HiddenPopup hidden(*popup);
            co_await ViewControl::OpenNotice1BtnPopup(wasTaken);
            co_return;
        }
        default: ApiExceptControl::Except(answer);
    }
}

}

host::Routine AchievementPresenter::Run() {
    // The server also counts things that the game doesn't, such as spent diamonds.
    if (co_await Waited(AchievementControl::CheckAchievementsRefresh()) == ResponseCode::NEED_ACHIEVEMENT_REFRESH)
        co_await Waited(AchievementControl::GetAchievements());
    AchievementControl::UpdateDisplayList();
    AchievementPopup::Param param;
    param.cellParams = AchievementRows(false);
    co_await velmorine::Show<AchievementPopup>(param, achievementTexts, [](AchievementPopup& popup) {
        popup.BindEvent(AchievementPopup::EventType::Button,
                        [&popup](int, const Argument& code) { popup.Start(Claim(&popup, int64_t(code.number))); });
        popup.Start(WatchTime(&popup));
    });
    Close(true);
}

}
