#pragma once
#include "host/canvas/canvas.h"

namespace velmorine {

// Draws all widgets that belong to `drawer`, a UIRoot or UIPanel. Call this from the drawer's Draw(), and pass on its
// `context`.
void DrawWidgets(const host::Component& drawer, const host::DrawContext& context);

}
