#include "screens/events/shared/ranking_links.h"

#include "shared_ui/name_card/name_card_popup.h"
#include "shared_ui/share.h"
#include "shell/overlay/loading_indicator.h"

namespace velmorine {

host::Routine ShowPlayer(Ref<Popup> ranking, User player, bool isSigned) {
    Share::HideButton();
    co_await ShowNameCard(ranking, std::move(player), isSigned);
    Share::ActiveButton();
}

void OpenRewardInfo(PresenterFactory::Type rewards) {
    Share::HideButton();
    PresenterFactory::Open(rewards, {}, [](auto&) { Share::ActiveButton(); });
}

void LeaveFor(SCENE_TYPE scene, Popup* ranking) {
    LoadingIndicator::Active();
    SceneControl::OpenScene(scene, [ranking = Ref(ranking)] {
        if (ranking) ranking->Close();
    });
}

void GoHome(Popup* ranking) {
    PlaySound(PopupSoundType::Select);
    if (SceneControl::IsCurrentScene(SCENE_TYPE::Lobby)) ranking->Close();
    else LeaveFor(SCENE_TYPE::Lobby, ranking);
}

}
