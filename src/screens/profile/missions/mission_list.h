#pragma once
#include "shared_ui/links/uri_execute_control.h"
#include "shared_ui/missions/achievement_popup.h"
#include "shared_ui/rewards/provide_presenter.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/hidden_popup.h"

namespace velmorine {

// What the lists of missions have in common.
using MissionRows = std::vector<AchievementCellView::Param>;

inline host::Async<int> Waited(Answer<int> answer) {  // for the server, with the loading indicator
    const auto busy = LoadingIndicator::Hold();
    co_return co_await answer;
}

// Shows what was taken from a list, which then tells how things stand now.
inline host::Routine ShowRewards(Ref<AchievementPopup> popup, MissionRows (*rows)(bool isAnimation)) {
    const HiddenPopup hidden(*popup);
    co_await ProvidePresenter::ShowAll("all");
    if (popup) popup->Refresh(rows(true));
}

// To where a mission is done. Some of these ways lead back, and then the list has nothing new to tell.
inline void FollowShortcut(Ref<AchievementPopup> popup, const std::string& uri) {
    UriExecuteControl::OpenUri(uri, [popup](bool) {
        if (popup) popup->Close();
    });
}

}
