#pragma once
#include "shell/scene/scene.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

class PreLobbyView : public SceneView {};

// Fades to black, then opens the lobby.
class PreLobbyScene : public Scene {
public:
    enum class StateType { WaitScene, NextScene };

private:
    void OnLayout() override { SetStateNextScene(); }
    void SetStateNextScene();
};

}
