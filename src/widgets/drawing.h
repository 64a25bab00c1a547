#pragma once
#include "host/canvas/canvas.h"

namespace velmorine {

// Draws all widgets that belong to `drawer`, a UIRoot or UIPanel. Call it from the drawer's Draw() with the `context`
// passed there.
void DrawWidgets(const host::Component& drawer, const host::DrawContext& context);

}
