#pragma once
#include "host/canvas/canvas.h"

namespace velmorine {

// Draws the widgets on and below the object of a UIRoot, or those of one UIPanel. It calls this with its own place.
void DrawWidgets(const host::Component& drawer, const host::Place& place);

}
