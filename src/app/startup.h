#pragma once
#include "host/object/scene.h"
#include "shell/scene/scene_type.h"

namespace velmorine {

// Opens the game when this component starts, and closes the game when it is destroyed.
class Startup : public host::Component {
public:
    static inline SCENE_TYPE StartSceneType = SCENE_TYPE::Splash;  // if None, the game doesn't open
    static Startup* Instance() { return instance_; }
    static void Load();  // loads the game's first layout, which contains this component
    static void Close();

    // Thresholds for SetDragThreshold(): how many pixels a touch must move to count as a drag.
    int DragVal = 20, SelectMusicDragVal = 5;
    void SetDragThreshold(bool isSelectMusicScene);

    void OnCreated() override;
    void OnStarted() override;
    void Update() override;
    void OnDestroyed() override;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("background", &Startup::background, true);
    }

private:
    static inline Ref<Startup> instance_;
    Ref<host::SceneObject> background;  // shown while the scene is hidden, for example behind a popup
};

// Closes the game and starts it again, which takes several frames.
class Restarter : public host::Component {
public:
    void Update() override;
    static void VisitFields(auto& visit) { Component::VisitFields(visit); }

private:
    int FrameCount = 0;
};

}
