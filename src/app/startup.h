#pragma once
#include "host/object/scene.h"
#include "shell/scene/scene_type.h"

namespace velmorine {

// The root of the game's first layout. The game opens when this component starts, and closes when it is destroyed.
class Startup : public host::Component {
public:
    static inline SCENE_TYPE StartSceneType = SCENE_TYPE::Splash;  // if None, the game doesn't open
    static Startup* Instance() { return instance_; }
    static void Load();  // loads the first layout
    static void Close();

    // Pixels that a touch must move to start a drag, in general and in the song selection.
    int DragVal = 20, SelectMusicDragVal = 5;
    void SetDragThreshold(bool isSelectMusicScene);

    void Created() override;
    void Started() override;
    void Update() override;
    void Destroyed() override;
    static void Fields(auto& field) { Component::Fields(field), field("background", &Startup::background, true); }

private:
    static inline Ref<Startup> instance_;  // only this instance updates the game
    Ref<host::SceneObject> background;     // shown while the scene is hidden
};

// Closes the game and starts it again over several frames. See Restart in shell/system_control.h.
class Restarter : public host::Component {
public:
    void Update() override;
    static void Fields(auto& field) { Component::Fields(field); }

private:
    int FrameCount = 0;
};

}
