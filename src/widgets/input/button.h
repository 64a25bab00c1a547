#pragma once
#include "widgets/input/button_color.h"

namespace velmorine {

// A button that counts as enabled while the UICollider on its object is enabled.
class UIButton : public UIButtonColor {
public:
    host::Color disabledColor{0.5f, 0.5f, 0.5f, 1};

    bool isEnabled() const;
    void SetEnabled(bool value, bool immediate = false);  // does nothing without a collider
    using UIButtonColor::UpdateColor;
    void UpdateColor(bool shouldBeEnabled, bool immediate) {  // shows the colour for the given state
        ShowColor(shouldBeEnabled ? defaultColor : disabledColor, immediate);
    }

    void OnPress(bool isPressed) override {
        if (isEnabled()) UIButtonColor::OnPress(isPressed);
    }
    static void VisitFields(auto& visit) {
        UIButtonColor::VisitFields(visit), visit("disabledColor", &UIButton::disabledColor);
    }

private:
    void OnEnableVirtual() override { UpdateColor(isEnabled(), true); }
};

}
