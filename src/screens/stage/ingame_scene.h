#pragma once
#include "play/screen/ingame_view.h"
#include "shell/scene/scene.h"

namespace velmorine {

// Opens the play, and leads on from it.
class DemoIngameScene : public Scene {
    void OnOpen() override;
    void OnClose() override;
    void OnUpdate() override;
    void OnAppSuspend() override { view_->AppSuspend(); }
    void OnAppResume() override { view_->AppResume(); }

    void Bind(IngameView::EVENT event, std::function<void()> action);
    void Leave(SCENE_TYPE next);
    void WriteResult();

    Ref<IngameView> view_;
    double worstDrift_ = 0;  // seconds between the music and the notes
};

}
