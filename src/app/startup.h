#pragma once
#include "host/object/scene.h"
#include "shell/scene/scene_type.h"

namespace velmorine {

// Stands at the root of the game's first layout. The game opens with it, goes on frame by frame while it is there, and
// closes when it goes away.
class Startup : public host::Component {
public:
    static inline SCENE_TYPE StartSceneType = SCENE_TYPE::Splash;  // None: nothing starts
    static Startup* Instance() { return instance_; }
    static void Load();  // the first layout
    static void Close();

    int DragVal = 20, SelectMusicDragVal = 5;  // pixels that a finger may tremble before it drags; among the songs
    void SetDragThreshold(bool isSelectMusicScene);

    void Created() override;
    void Started() override;
    void Update() override;
    void Destroyed() override;
    static void Fields(auto& f) { Component::Fields(f), f("background", &Startup::background, true); }

private:
    static inline Ref<Startup> instance_;  // only this one drives the game
    Ref<host::SceneObject> background;     // shows while a popup hides the scene
};

// Takes the game down to the ground and starts it again, over some frames. See Restart in shell/system_control.h
class Restarter : public host::Component {
public:
    void Update() override;
    static void Fields(auto& f) { Component::Fields(f); }

private:
    int FrameCount = 0;
};

}
