#pragma once
#include "shell/view.h"

namespace velmorine {

// Shows sparks where the player touches the screen, except during a song.
class TapEffect : public host::Component {
public:
    void SetPosition(host::Vec2 position);
    void Update() override;
    static void VisitFields(auto& visit) { Component::VisitFields(visit), visit("particle", &TapEffect::_particle); }

private:
    Ref<host::SceneObject> _particle;
    bool _activeFlag = false;  // if true, the next Update() starts the sparks
};

class TappEffectView : public View {
public:
    static TappEffectView* Instance() { return instance_; }
    static void ShowTapffect();  // makes the sparks visible again, for example after a screenshot
    static void HideTapffect();
    bool EnableTapEffect = true;

    void Show() override { Active(); }
    void Hide() override { Inactive(); }
    void OnCreated() override { instance_ = this; }
    void Update() override;
    static void VisitFields(auto& visit) { View::VisitFields(visit), visit("effect", &TappEffectView::_effectObj); }

private:
    static inline Ref<TappEffectView> instance_;
    Ref<TapEffect> _effectObj;
};

}
