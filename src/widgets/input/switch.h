#pragma once
#include "widgets/input/checkbox.h"
#include "widgets/input/drag_and_drop.h"

namespace velmorine {

// A toggle switch: a checkbox with a knob that the player taps or slides to the other end.
class UISwitch : public host::Component {
public:
    Ref<UICheckbox> Chk;
    Ref<UIDragAndDrop> Button;
    float Speed = 0.2f;          // seconds from one end to the other
    float CheckDistance = 0.5f;  // how far the knob must be dragged to flip the switch, from 0.1 to 0.9 of the way
    bool Inverse = false;        // if true, position 0 means on
    host::Color EnableColor, PressedColor{0.8f, 0.8f, 0.8f, 1}, DisableColor{0.390625f, 0.390625f, 0.390625f, 1};
    std::vector<Ref<UIWidget>> IgnoreColorUpdates;

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool value);
    void SetImmediate(bool isOn);
    void UpdateImmediate();  // moves the knob to its position without animation
    void OnUpdateSwitch();   // starts sliding the knob to its position

    // Colours the knob and, if `includesCheckbox` is true, the checkbox, except for `IgnoreColorUpdates`.
    void UpdateColor(host::Color color, bool includesCheckbox);
    bool CheckIfIgnoreColorUpdate(const UIWidget& widget) const;

    static float CalcNormalPos(bool isOn, bool inverse) { return isOn != inverse; }  // position of the knob: 0 or 1

    UISwitch() { order = 10; }
    void OnStarted() override;
    void LateUpdate() override;
    static void VisitFields(auto& visit) {
        using Self = UISwitch;
        Component::VisitFields(visit), visit("Chk", &Self::Chk), visit("Button", &Self::Button, true),
            visit("Speed", &Self::Speed);
        visit("CheckDistance", &Self::CheckDistance), visit("Inverse", &Self::Inverse);
        visit("EnableColor", &Self::EnableColor), visit("PressedColor", &Self::PressedColor);
        visit("DisableColor", &Self::DisableColor), visit("IgnoreColorUpdates", &Self::IgnoreColorUpdates);
    }

private:
    float TargetPos() const { return Chk ? CalcNormalPos(Chk->isChecked(), Inverse) : 0; }
    void OnDrop();
    bool isSliding_ = false, wasDragged_ = false;
};

}
