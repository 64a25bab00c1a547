#pragma once
#include "host/canvas/graphic.h"
#include "host/canvas/touchable.h"

namespace velmorine::host {

// Base class for controls such as buttons, whose appearance depends on their state.
class Selectable : public Touchable {
public:
    enum class State { Normal, Highlighted, Pressed, Selected, Disabled };
    struct Tints {
        Color normal, highlighted, pressed{0.85f, 0.85f, 0.9f, 1}, selected, disabled;
        // `strength` multiplies all tints; `fade` is the duration of a change in seconds.
        float strength = 1, fade = 0.08f;
        const Color& ForState(State state) const {
            const Color* colors[] = {&normal, &highlighted, &pressed, &selected, &disabled};
            return *colors[int(state)];
        }
        static void VisitFields(auto& visit) {
            visit("normal", &Tints::normal), visit("highlighted", &Tints::highlighted),
                visit("pressed", &Tints::pressed);
            visit("selected", &Tints::selected), visit("disabled", &Tints::disabled),
                visit("strength", &Tints::strength);
            visit("fade", &Tints::fade);
        }
    } tints;
    // The graphic to tint; if null, the first one on this object.
    Ref<Graphic> face;
    bool tinted = true;                                // whether the tint depends on the state
    float pressedScale = 0.95f, disabledAlpha = 0.5f;  // applied to the child objects while pressed or disabled
    bool usable = true;                                // if false, the control is disabled

    bool IsUsable() const;
    void SetUsable(bool value);  // enables or disables the control and updates its state immediately
    State state() const { return state_; }

    void Draw(DrawContext& context) override;
    void OnDown(const Pointer&) override { isPressed_ = isPointerOver_ = true, UpdateState(); }
    void OnUp(const Pointer&) override { isPressed_ = isPointerOver_ = false, UpdateState(); }
    void OnEnter(const Pointer&) override { isPointerOver_ = true, UpdateState(); }
    void OnExit(const Pointer&) override { isPointerOver_ = false, UpdateState(); }
    void OnEnabled() override { isStateShown_ = false; }  // the state is then shown without a fade
    void OnDisabled() override { isPressed_ = isPointerOver_ = false; }
    void OnSelect() override { isSelected_ = true, UpdateState(); }
    void OnDeselect() override { isSelected_ = false, UpdateState(); }
    static void VisitFields(auto& visit) {
        Touchable::VisitFields(visit), visit("tints", &Selectable::tints), visit("face", &Selectable::face, true);
        visit("tinted", &Selectable::tinted), visit("pressedScale", &Selectable::pressedScale);
        visit("disabledAlpha", &Selectable::disabledAlpha), visit("usable", &Selectable::usable);
    }

protected:
    // Shows a new state. `isInstant` is true if the control has just become active. The appearance must then change
    // without a fade.
    virtual void ShowState(State state, bool isInstant);
    Graphic* GetFace() const;

private:
    void UpdateState();
    State state_ = State::Normal;
    bool isPressed_ = false, isPointerOver_ = false, isSelected_ = false, isUsableInScene_ = true,
         isStateShown_ = false;
};

}
