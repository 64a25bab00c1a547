#pragma once
#include "host/canvas/canvas.h"

namespace velmorine {

// Draws all widgets that belong to `drawer`, a UIRoot or UIPanel. `place` is the one passed to its Draw().
void DrawWidgets(const host::Component& drawer, const host::Place& place);

}
