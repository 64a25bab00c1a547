/*
 * Passes the colour of `graphic` on to its followers and remembers it in `prevColor_`, so that
 * LateUpdate() can skip frames without a change.
 */
#include "engine_ext/widgets/motion/color_animation.h"

namespace velmorine {

void ColorAnimation::SetColor(host::Graphic* target, host::Color color) const {
    if (!target) return;
    if (alphaOnly) target->color.a = color.a;
    else target->color = color;
}

void ColorAnimation::ForceSetColor(host::Color color) {
    SetColor(graphic, color);
    UpdateColor();
}

void ColorAnimation::UpdateColor() {
    if (!graphic) return;
    prevColor_ = graphic->color;
    for (host::Graphic* follower : colorFollowers) SetColor(follower, prevColor_);
}

void ColorAnimation::LateUpdate() {
    if (!isAutoUpdate || (graphic && graphic->color == prevColor_)) return;
    // std::exchange() stores the new state and returns the old one, so only one update is skipped
    // after the animation stops.
    if (dependAnimation && std::exchange(wasPlaying_, dependAnimation->isPlaying()) && !wasPlaying_) return;
    UpdateColor();
}

}
