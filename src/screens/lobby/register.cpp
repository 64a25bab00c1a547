#include "screens/register.h"

#include "screens/lobby/help/register.h"
#include "screens/lobby/message/register.h"
#include "shell/scene/scene_control.h"

namespace velmorine {

// Until there is a lobby, who wants to go there comes to the songs, and from them to the title.
class NoLobbyScene : public Scene {
    void OnPreload(std::function<void()>) override {
        const bool isFromSongs = SceneControl::PrevSceneId() == SCENE_TYPE::SelectMusic;
        SceneControl::OpenScene(isFromSongs ? SCENE_TYPE::Title : SCENE_TYPE::SelectMusic);
    }
};

void RegisterLobbyScreens() {
    SceneControl::Register<NoLobbyScene>(SCENE_TYPE::Lobby);
    RegisterHelp(), RegisterMessages();
}

}
