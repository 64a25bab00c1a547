#pragma once
#include "shared_ui/links/uri_execute_control.h"
#include "shared_ui/missions/achievement_popup.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_hide_guard.h"

namespace velmorine {

using MissionRows = std::vector<AchievementCellView::Param>;

inline constexpr int scheduleTextId = 5500;  // also used for the button captions of beginner missions

inline host::Async<int> AwaitWithLoadingIndicator(Answer<int> answer) {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    co_return co_await answer;
}

// Shows the claimed rewards, then updates the mission list in `popup`.
inline host::Routine ShowRewards(Ref<AchievementPopup> popup, MissionRows (*makeRows)(bool isAnimation)) {
    const PopupHideGuard hideGuard(*popup);
    co_await ProvidePresenter::ShowAll("all");
    if (popup) popup->Refresh(makeRows(/*isAnimation=*/true));
}

// Opens a mission's link and closes the mission list `popup` once the link has been handled.
inline void FollowShortcut(Ref<AchievementPopup> popup, const std::string& uri) {
    UriExecuteControl::OpenUri(uri, [popup](bool) {
        if (popup) popup->Close();
    });
}

}
