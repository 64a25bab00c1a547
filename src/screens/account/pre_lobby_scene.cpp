/*
 * Leaves for the lobby with the loading indicator switched on.
 */
#include "screens/account/pre_lobby_scene.h"

#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"

namespace velmorine {

void PreLobbyScene::SetStateNextScene() {
    SetState(StateType::NextScene);
    LoadingIndicator::Active();
    // The scene may be gone when the fade ends, so the callback checks it.
    Fade::Out({0, 0, 0, 1}, 1, [self = Ref<PreLobbyScene>(this)] {
        if (self) self->SetStateOpenScene(SCENE_TYPE::Lobby);
    });
}

}
