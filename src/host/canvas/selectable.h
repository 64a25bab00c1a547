#pragma once
#include "host/canvas/graphic.h"
#include "host/canvas/touchable.h"

namespace velmorine::host {

// What can be used by a touch, and shows in which state it is.
class Selectable : public Touchable {
public:
    enum class State { Normal, Highlighted, Pressed, Selected, Disabled };
    struct Tints {
        Color normal, highlighted, pressed{0.85f, 0.85f, 0.9f, 1}, selected, disabled;
        float strength = 1, fade = 0.08f;  // a factor for all of them; seconds
        const Color& Of(State state) const {
            const Color* all[] = {&normal, &highlighted, &pressed, &selected, &disabled};
            return *all[int(state)];
        }
        static void Fields(auto& f) {
            f("normal", &Tints::normal), f("highlighted", &Tints::highlighted), f("pressed", &Tints::pressed);
            f("selected", &Tints::selected), f("disabled", &Tints::disabled), f("strength", &Tints::strength);
            f("fade", &Tints::fade);
        }
    } tints;
    Ref<Graphic> face;                                 // takes the tints; without one its own graphic does
    bool tinted = true;                                // else the state shows in no tint
    float pressedScale = 0.95f, disabledAlpha = 0.5f;  // of all that it holds
    bool usable = true;                                // its own say; groups above it may forbid it

    bool IsUsable() const;
    void SetUsable(bool value);  // shows at once; `usable` alone does so when it is drawn
    State state() const { return state_; }

    void Draw(Place& place) override;
    void OnDown(const Pointer&) override { down_ = over_ = true, Show(); }
    void OnUp(const Pointer&) override { down_ = over_ = false, Show(); }
    void OnEnter(const Pointer&) override { over_ = true, Show(); }
    void OnExit(const Pointer&) override { over_ = false, Show(); }
    void Enabled() override { shown_ = false; }  // what changed while it was away shows with it
    void Disabled() override { down_ = over_ = false; }
    void OnSelect() override { selected_ = true, Show(); }
    void OnDeselect() override { selected_ = false, Show(); }
    static void Fields(auto& f) {
        Touchable::Fields(f), f("tints", &Selectable::tints), f("face", &Selectable::face, true);
        f("tinted", &Selectable::tinted), f("pressedScale", &Selectable::pressedScale);
        f("disabledAlpha", &Selectable::disabledAlpha), f("usable", &Selectable::usable);
    }

protected:
    // Runs each time that the state has changed. `instant`: without a fade, since nobody has seen the one before.
    virtual void ShowState(State state, bool instant);
    Graphic* Face() const;

private:
    void Show();
    State state_ = State::Normal;
    bool down_ = false, over_ = false, selected_ = false, allowed_ = true, shown_ = false;
};

}
