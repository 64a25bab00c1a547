#pragma once
#include "widgets/input/checkbox.h"
#include "widgets/input/drag_and_drop.h"

namespace velmorine {

// A checkbox with a knob that can be tapped or slid to the other end.
class UISwitch : public host::Component {
public:
    Ref<UICheckbox> Chk;
    Ref<UIDragAndDrop> Button;
    float Speed = 0.2f;          // seconds for the whole way
    float CheckDistance = 0.5f;  // the part of the way that flips it, from 0.1 to 0.9
    bool Inverse = false;        // it is on at the start of the way
    host::Color EnableColor, PressedColor{0.8f, 0.8f, 0.8f, 1}, DisableColor{0.390625f, 0.390625f, 0.390625f, 1};
    std::vector<Ref<UIWidget>> IgnoreColorUpdates;

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool value);
    void SetImmediate(bool on);
    void UpdateImmediate();  // the knob stands where it belongs
    void OnUpdateSwitch();   // it goes there

    void UpdateColor(host::Color color, bool body);  // of the knob, or of all
    bool CheckIfIgnoreColorUpdate(const UIWidget& widget) const;

    static float CalcNormalPos(bool on, bool inverse) { return on != inverse; }  // where that is: 0 or 1

    UISwitch() { order = 10; }
    void Started() override;
    void LateUpdate() override;
    static void Fields(auto& f) {
        using T = UISwitch;
        Component::Fields(f), f("Chk", &T::Chk), f("Button", &T::Button, true), f("Speed", &T::Speed);
        f("CheckDistance", &T::CheckDistance), f("Inverse", &T::Inverse), f("EnableColor", &T::EnableColor);
        f("PressedColor", &T::PressedColor), f("DisableColor", &T::DisableColor);
        f("IgnoreColorUpdates", &T::IgnoreColorUpdates);
    }

private:
    float TargetPos() const { return Chk ? CalcNormalPos(Chk->isChecked(), Inverse) : 0; }
    void OnDrop();
    bool isSliding_ = false, isOnDragging_ = false;
};

}
