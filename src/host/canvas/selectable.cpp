/*
 * Derives one visible state from press, hover, selection and usability, and tints a graphic to
 * match. The pointer and selection handlers set flags and call UpdateState(), which calls
 * ShowState() only for a change or the first showing. Draw() catches changes in usability that
 * come from the context.
 */
#include "host/canvas/selectable.h"

#include "host/canvas/group.h"

namespace velmorine::host {

bool Selectable::IsUsable() const {
    bool isUsable = usable && enabled;
    for (SceneObject* ancestor = &object(); ancestor && isUsable; ancestor = ancestor->parent())
        if (auto* group = ancestor->Get<Group>()) isUsable = group->usable;
    return isUsable;
}

void Selectable::SetUsable(bool value) {
    usable = value;
    isUsableInScene_ = IsUsable();
    UpdateState();
}

void Selectable::Draw(DrawContext& context) {
    Touchable::Draw(context);
    const bool isUsable = usable && context.usable;
    if (isUsable != std::exchange(isUsableInScene_, isUsable) || !isStateShown_) UpdateState();
    // The touch area was recorded above, so shrinking the drawing doesn't shrink the area that
    // reacts.
    if (state_ == State::Pressed)
        context.toScreen = context.toScreen * Affine{{pressedScale, 0}, {0, pressedScale}, {}};
    if (state_ == State::Disabled) context.alpha *= disabledAlpha;
}

void Selectable::UpdateState() {
    // The first match wins. A pressed control whose pointer has slid off no longer looks pressed,
    // but does again when the pointer returns.
    const State state = !isUsableInScene_              ? State::Disabled
                        : isPressed_ && isPointerOver_ ? State::Pressed
                        : isPointerOver_               ? State::Highlighted
                        : isSelected_                  ? State::Selected
                                                       : State::Normal;
    const bool isFirstTime = !std::exchange(isStateShown_, true);
    // Even an unchanged Normal state must be shown once to give the graphic its tint.
    if (std::exchange(state_, state) != state || isFirstTime) ShowState(state, isFirstTime);
}

Graphic* Selectable::GetFace() const { return face ? static_cast<Graphic*>(face) : object().Get<Graphic>(); }

void Selectable::ShowState(State state, bool isInstant) {
    Graphic* graphic = tinted ? GetFace() : nullptr;
    if (!graphic) return;
    Color tint = tints.ForState(state);
    for (float* channel : {&tint.r, &tint.g, &tint.b, &tint.a}) *channel *= tints.strength;
    graphic->CrossFade(tint, isInstant ? 0 : tints.fade);
}

}
