#pragma once
#include "app/splash/splash_view.h"
#include "shell/scene/scene.h"

namespace velmorine {

// The first screen, shown while the game connects to its server and loads its texts.
class SplashScene : public Scene {
public:
    enum class StateType { Ready, Play, Wait, Complete };

private:
    void OnOpen() override;
    void OnClose() override { sceneView = {}; }
    void OnLayout() override;
    host::Routine Load();

    void Ready();
    void Play();
    void Wait();
    void Complete();

    static constexpr double readyWaitDelay = 0.3, timeOutDelay = 10;  // seconds
    Ref<SplashView> sceneView;
    double readyStart = 0, timeOutStart = 0;
    bool isAllCompleted = false;
};

}
