#pragma once
#include "shell/scene/scene.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

class PreLobbyView : public SceneView {};

// A step before the lobby, for who comes from somewhere that should fade to black.
class PreLobbyScene : public Scene {
public:
    enum class StateType { WaitScene, NextScene };

private:
    void OnLayout() override { SetStateNextScene(); }
    void SetStateNextScene();
};

}
