/*
 * Registers the views and the scene of the lobby, and then its help, message and attendance
 * screens. It also adds two showcase entries for the lobby, both with the lobby's own popups
 * switched off.
 */
#include "screens/register.h"

#include "host/layout/layout.h"
#include "screens/lobby/attendance/register.h"
#include "screens/lobby/help/register.h"
#include "screens/lobby/lobby_scene.h"
#include "screens/lobby/message/register.h"
#include "shared_ui/view_control.h"
#include "shell/scene/scene_control.h"
#include "shell/showcase.h"

namespace velmorine {

void RegisterLobbyScreens() {
    using host::Register;
    Register<LobbyView>("LobbyView"), Register<LobbyNewsView>("LobbyNewsView");
    Register<LobbyNewsCellView>("LobbyNewsCellView"), Register<LobbyCollectEventView>("LobbyCollectEventView");
    Register<LobbyMembershipView>("LobbyMembershipView");
    Register<LobbyMembershipItemView>("LobbyMembershipItemView");
    SceneControl::Register<LobbyScene>(SCENE_TYPE::Lobby);
    Showcase::AddScene(SCENE_TYPE::Lobby, [] {
        // Set before the scene is opened, so that the lobby already finds it when it starts.
        LobbyScene::opensPopups = false;
        SceneControl::OpenScene(SCENE_TYPE::Lobby);
    });
    // This entry opens the same scene type as the one above, so it is stored under a name of its
    // own.
    Showcase::scenes["News"] = [] {
        LobbyScene::opensPopups = false;
        SceneControl::OpenScene(SCENE_TYPE::Lobby, &ViewControl::OpenWebNotice);
    };
    RegisterHelp(), RegisterMessages(), RegisterAttendance();
}

}
