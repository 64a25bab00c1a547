#pragma once
#include "widgets/input/button_color.h"

namespace velmorine {

// A button that can be used for as long as its UICollider is enabled.
class UIButton : public UIButtonColor {
public:
    host::Color disabledColor{0.5f, 0.5f, 0.5f, 1};

    bool isEnabled() const;
    void SetEnabled(bool value, bool immediate = false);  // without a collider, nothing happens
    using UIButtonColor::UpdateColor;
    void UpdateColor(bool shouldBeEnabled, bool immediate) {  // the colour of that state
        Show(shouldBeEnabled ? defaultColor : disabledColor, immediate);
    }

    void OnPress(bool isPressed) override {
        if (isEnabled()) UIButtonColor::OnPress(isPressed);
    }
    static void Fields(auto& f) { UIButtonColor::Fields(f), f("disabledColor", &UIButton::disabledColor); }

private:
    void OnEnableVirtual() override { UpdateColor(isEnabled(), true); }
};

}
