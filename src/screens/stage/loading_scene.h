#pragma once
#include "play/loading/game_control.h"
#include "play/loading/ingame_loading.h"
#include "screens/stage/loading_view.h"
#include "shell/answer.h"
#include "shell/scene/scene.h"

namespace velmorine {

// Stands between what is chosen and its play: has the song installed, loads all that the play needs, and has the server
// start it. The calibration comes through here, too.
class IngameLoadingScene : public Scene {
    enum class StateType { Main, LoadingAndNetwork, GoToIngame };
    void OnPreload(std::function<void()> callback) override;
    void OnOpen() override;
    void OnLayout() override;
    void OnUpdate() override;

    // In loading_shown.cpp
    void ShowLayout();

    host::Routine Load();
    Answer<int> Pay();
    host::Async<bool> LoadAll();
    host::Routine Run(host::Routine steps);
    host::Async<std::string> LoadLiveVideo();
    host::Routine GoToIngame();
    host::Routine TellRefusal(int code);  // of the server, and leads on
    void GoBack();

    double patienceEnds_ = 0;  // with pictures: on the frames' clock
    static bool IsMode(PLAYMODE_TYPE mode) { return GameControl::PlayMode == mode; }
    IngameLoadingView& View() const { return static_cast<IngameLoadingView&>(*SceneViewComponent); }
    std::optional<IngameLoading> loading_;
};

}
