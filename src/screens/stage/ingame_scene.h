#pragma once
#include "play/screen/ingame_view.h"
#include "shell/scene/scene.h"

namespace velmorine {

// Runs the play screen, then opens the results or another screen.
class IngameScene : public Scene {
public:
    static inline IngameLoadingDatas preparedData;  // set by the loading scene, just before it opens this scene

    enum class STATE {
        Ingame,
        StageClear,
        ForceClear,
        ChallengeClear,
        Leave,
        Lobby,
        Retry,
        SelectMusic,
        GameOver,
        DeprecatedInterface_TutorialClear  // despite its name, entered when calibration is complete
    };

private:
    void OnOpen() override;
    void OnClose() override;
    void OnUpdate() override;
    void OnAppSuspend() override { view_->AppSuspend(); }
    void OnAppResume() override { view_->AppResume(); }

    using EVENT = IngameView::EVENT;
    void BindEvent(EVENT event, std::function<void()> action);
    void LeaveTo(STATE state, SCENE_TYPE nextScene, float fadeSec = 0);
    void OnSongOver();
    void OnStageClear();
    void OnGameOver();
    void OnRetry();
    void OnCalibrated();
    host::Routine Leave(SCENE_TYPE nextScene, float fadeSec);
    host::Routine PayToContinue();

    Ref<IngameView> view_;
    bool isContinueProcess_ = false;     // true while PayToContinue() is running; events are ignored meanwhile
    bool isPaymentUnconfirmed_ = false;  // the last payment had a connection error, but may have gone through
    double maxDriftSec_ = 0;             // largest gap so far between music and notes, in seconds
};

}
