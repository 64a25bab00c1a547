/*
 * Provides navigation for ranking popups: opening a scene, returning to the lobby and showing the
 * help chapter on rankings.
 */
#include "screens/events/shared/ranking_links.h"

#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "state/lobby/help_pages.h"

namespace velmorine {

void OpenSceneAndClosePopup(SCENE_TYPE scene, Popup* popup) {
    LoadingIndicator::Active();
    // The popup may be gone once the scene is open, so the callback checks its Ref first.
    SceneControl::OpenScene(scene, [popup = Ref(popup)] {
        if (popup) popup->Close();
    });
}

void GoToLobby(Popup* popup) {
    PlaySound(PopupSoundType::Select);
    if (SceneControl::IsCurrentScene(SCENE_TYPE::Lobby)) popup->Close();
    else OpenSceneAndClosePopup(SCENE_TYPE::Lobby, popup);
}

void OpenRankingHelp() {
    PlaySound(PopupSoundType::Select);
    constexpr int rankingChapterCode = 12;
    PresenterFactory::Open(PresenterFactory::Type::Help, HelpParam{.selectCode = rankingChapterCode});
}

}
