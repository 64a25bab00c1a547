#include "host/canvas/selectable.h"

#include "host/canvas/group.h"

namespace velmorine::host {

bool Selectable::IsUsable() const {
    bool allowed = usable && enabled;
    for (SceneObject* above = &object(); above && allowed; above = above->parent())
        if (auto* group = above->Get<Group>()) allowed = group->usable;
    return allowed;
}

void Selectable::SetUsable(bool value) {
    usable = value;
    allowed_ = IsUsable();
    Show();
}

void Selectable::Draw(Place& place) {
    Touchable::Draw(place);
    const bool allowed = usable && place.usable;
    if (allowed != std::exchange(allowed_, allowed) || !shown_) Show();
    if (state_ == State::Pressed) place.toScreen = place.toScreen * Affine{{pressedScale, 0}, {0, pressedScale}, {}};
    if (state_ == State::Disabled) place.alpha *= disabledAlpha;
}

void Selectable::Show() {
    const State state = !allowed_        ? State::Disabled
                        : down_ && over_ ? State::Pressed
                        : over_          ? State::Highlighted
                        : selected_      ? State::Selected
                                         : State::Normal;
    const bool first = !std::exchange(shown_, true);
    if (std::exchange(state_, state) != state || first) ShowState(state, first);
}

Graphic* Selectable::Face() const { return face ? static_cast<Graphic*>(face) : object().Get<Graphic>(); }

void Selectable::ShowState(State state, bool instant) {
    Graphic* shown = tinted ? Face() : nullptr;
    if (!shown) return;
    Color tint = tints.Of(state);
    for (float* part : {&tint.r, &tint.g, &tint.b, &tint.a}) *part *= tints.strength;
    shown->CrossFade(tint, instant ? 0 : tints.fade);
}

}
