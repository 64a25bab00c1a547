#pragma once
#include "host/canvas/canvas.h"

namespace velmorine {

// Draws the widgets that belong to `rootOrPanel`, a UIRoot or UIPanel. Call this from that component's Draw(), and pass
// on its `context`.
void DrawWidgets(const host::Component& rootOrPanel, const host::DrawContext& context);

}
