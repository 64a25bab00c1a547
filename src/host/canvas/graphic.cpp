/*
 * Blends a timed tint over a graphic's colour and registers the areas that catch touches.
 */
#include "host/canvas/graphic.h"

#include "host/canvas/touchable.h"

namespace velmorine::host {

Color Graphic::fadeTint() const {
    if (Clock::realTime >= fade_.endTime) return fade_.to;
    // Falls from 1 to 0: with 0.5 of 2 seconds left, the result is a quarter `from` and three
    // quarters `to`.
    const float remainingFraction = (fade_.endTime - Clock::realTime) / fade_.seconds;
    auto mixChannel = [&](float from, float to) { return to + (from - to) * remainingFraction; };
    return {mixChannel(fade_.from.r, fade_.to.r), mixChannel(fade_.from.g, fade_.to.g),
            mixChannel(fade_.from.b, fade_.to.b), mixChannel(fade_.from.a, fade_.to.a)};
}

void Graphic::CrossFade(Color to, float seconds) {
    // Starts from the tint visible now, so interrupting a fade causes no jump. Without a duration,
    // the end time of -1 has already passed and `to` applies at once.
    fade_ = {fadeTint(), to, seconds, seconds > 0 ? Clock::realTime + seconds : -1};
}

void Graphic::CrossFadeAlpha(float to, float seconds) {
    // Keeps the colour channels of the running fade's target, not those of its current mixture.
    Color color = fade_.to;
    color.a = to;
    CrossFade(color, seconds);
}

void Graphic::Draw(DrawContext& context) {
    SizedComponent::Draw(context);
    if (!catchesTouches || !context.touchable) return;
    auto* target = object().GetInParents<Touchable>();
    context.canvas.touchAreas.push_back({target, context.toScreen, context.rect, context.clip, !target});
}

}
