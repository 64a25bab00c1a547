#pragma once
#include "host/draw/geometry.h"
#include "host/object/scene_object.h"

namespace velmorine {

// Tints widgets while its object is pressed.
class UIButtonColor : public host::Component {
public:
    Ref<host::SceneObject> tweenTarget;                    // defaults to this component's object
    std::vector<Ref<host::SceneObject>> includeHierarchy;  // also tints all widgets on and below these objects
    host::Color defaultColor, pressed{0.5f, 0.5f, 0.5f, 1};
    float duration = 0.2f;
    bool animLock = false;  // if true, a UIButton doesn't call UpdateColor() when it becomes active
    bool isPressed = false;

    virtual void OnPress(bool isPressed) {
        if (enabled) PressColor(isPressed);
    }
    void PressColor(bool isPressed);  // shows or hides the pressed colour, even while disabled
    void UpdateColor(bool immediate) { ShowColor(defaultColor, immediate); }

    void OnCreated() override;
    void OnEnabled() override {
        if (!enabled) return;
        mustResetColor_ = true;
        if (!animLock) OnEnableVirtual();
    }
    void OnEnabledChanged() override { enabled ? OnEnabled() : OnDisabled(); }
    void OnDisabled() override;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("tweenTarget", &UIButtonColor::tweenTarget, true);
        visit("includeHierarchy", &UIButtonColor::includeHierarchy),
            visit("defaultColor", &UIButtonColor::defaultColor);
        visit("pressed", &UIButtonColor::pressed), visit("duration", &UIButtonColor::duration);
        visit("OnPress", &UIButtonColor::OnPress);
    }

protected:
    virtual void OnEnableVirtual() {}
    void ShowColor(host::Color color, bool immediate);

private:
    bool mustResetColor_ = false;  // whether OnDisabled() must reset the colour
};

}
