#pragma once
#include "play/loading/game_control.h"
#include "play/loading/ingame_loading.h"
#include "screens/stage/loading_view.h"
#include "shell/answer.h"
#include "shell/scene/scene.h"

namespace velmorine {

// The loading screen before a song, a live video or calibration. Loads the data for the play screen.
class IngameLoadingScene : public Scene {
    enum class StateType { Main, LoadingAndNetwork, GoToIngame };
    void OnPreload(std::function<void()> callback) override;
    void OnOpen() override;
    void OnLayout() override;
    void OnUpdate() override;

    // Fills in the screen's contents; defined in loading_content.cpp
    void ShowLayout();

    host::Routine LoadAndStart();
    Answer<int> PayForSession();
    host::Async<bool> LoadSong();
    host::Routine RunWhileUnpaused(host::Routine routine);
    host::Async<std::string> LoadLiveVideo();
    host::Routine GoToIngame();
    host::Routine HandleStartError(int responseCode);  // shows an error, then leaves this screen or restarts the game
    void GoBack();

    double imageDeadline_ = 0;  // when to stop waiting for images, as a value of host::Clock::now
    static bool IsPlayMode(PLAYMODE_TYPE mode) { return GameControl::PlayMode == mode; }
    IngameLoadingView& View() const { return static_cast<IngameLoadingView&>(*SceneViewComponent); }
    std::optional<IngameLoading> loader_;
};

}
