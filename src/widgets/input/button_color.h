#pragma once
#include "host/draw/geometry.h"
#include "host/object/scene_object.h"

namespace velmorine {

// Tints an object while it is pressed.
class UIButtonColor : public host::Component {
public:
    Ref<host::SceneObject> tweenTarget;                    // defaults to this component's object
    std::vector<Ref<host::SceneObject>> includeHierarchy;  // also tints all widgets on and below these objects
    host::Color defaultColor, pressed{0.5f, 0.5f, 0.5f, 1};
    float duration = 0.2f;
    bool animLock = false;  // keeps the current colour when the button becomes active
    bool isPressed = false;

    virtual void OnPress(bool isPressed) {
        if (enabled) PressColor(isPressed);
    }
    void PressColor(bool isPressed);  // shows or hides the pressed colour, even while disabled
    void UpdateColor(bool immediate) { Show(defaultColor, immediate); }

    void Created() override;
    void Enabled() override {
        if (!enabled) return;
        isOn_ = true;
        if (!animLock) OnEnableVirtual();
    }
    void EnabledChanged() override { enabled ? Enabled() : Disabled(); }
    void Disabled() override;
    static void Fields(auto& field) {
        Component::Fields(field), field("tweenTarget", &UIButtonColor::tweenTarget, true);
        field("includeHierarchy", &UIButtonColor::includeHierarchy),
            field("defaultColor", &UIButtonColor::defaultColor);
        field("pressed", &UIButtonColor::pressed), field("duration", &UIButtonColor::duration);
        field("OnPress", &UIButtonColor::OnPress);
    }

protected:
    virtual void OnEnableVirtual() {}
    void Show(host::Color color, bool immediate);

private:
    bool isOn_ = false;  // whether Disabled() must reset the colour
};

}
