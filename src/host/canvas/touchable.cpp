/*
 * Records the touch area of a component whenever it is drawn touchable.
 */
#include "host/canvas/touchable.h"

namespace velmorine::host {

void Touchable::Draw(DrawContext& context) {
    if (context.touchable) context.canvas.touchAreas.push_back({*this, context.toScreen, context.rect, context.clip});
}

}
