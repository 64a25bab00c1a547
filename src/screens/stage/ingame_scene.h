#pragma once
#include "play/screen/ingame_view.h"
#include "shell/scene/scene.h"

namespace velmorine {

// Opens the play, and leads on from it: to its result, or wherever the player wants to go.
class IngameScene : public Scene {
public:
    static inline IngameLoadingDatas Prepared;  // what the loading has made ready for this scene, which takes it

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
        DeprecatedInterface_TutorialClear  // the calibration is done
    };

private:
    void OnOpen() override;
    void OnClose() override;
    void OnUpdate() override;
    void OnAppSuspend() override { view_->AppSuspend(); }
    void OnAppResume() override { view_->AppResume(); }

    using EVENT = IngameView::EVENT;
    void Bind(EVENT event, std::function<void()> action);
    void Go(STATE state, SCENE_TYPE next, float fadeSec = 0);  // the way there
    void OnOver();
    void OnStageClear();
    void OnGameOver();
    void OnRetry();
    void OnCalibrated();
    host::Routine Leave(SCENE_TYPE next, float fadeSec);
    host::Routine Continue();

    Ref<IngameView> view_;
    bool isContinueProcess_ = false;  // the player pays for another chance: nothing else can be chosen
    bool isPaymentUnsure_ = false;    // for that chance: the server's answer was lost
    double worstDrift_ = 0;           // seconds between the music and the notes
};

}
