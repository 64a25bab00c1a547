/*
 * Moves a single effect to the place of a new touch and restarts its sparks there. SetPosition()
 * switches the particles off, and the next TapEffect::Update() switches them on again.
 */
#include "shell/services/tapp_effect_view.h"

#include "host/canvas/canvas.h"

namespace velmorine {

void TapEffect::SetPosition(host::Vec2 position) {
    object().SetActive(true);
    object().SetWorldPosition(position);
    _particle->SetActive(false);
    _activeFlag = true;
}

void TapEffect::Update() {
    if (std::exchange(_activeFlag, false)) _particle->SetActive(true);
}

void TappEffectView::ShowTapffect() {
    if (instance_) instance_->object().visible = true;
}
void TappEffectView::HideTapffect() {
    if (instance_) instance_->object().visible = false;
}

void TappEffectView::Update() {
    // Only the first finger in the list counts, so further fingers don't move the effect away.
    for (const host::Touch& touch : host::Input::now.touches)
        if (EnableTapEffect && touch.phase == host::Touch::Began &&
            touch.fingerId == host::Input::now.touches[0].fingerId)
            _effectObj->SetPosition(host::Canvas::Get().ToUnits(touch.position));
}

}
