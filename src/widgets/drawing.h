#pragma once
#include "host/canvas/canvas.h"

namespace velmorine {

// Draws the widgets on and below the object: all of them if it is a UIRoot's, else those of its own panel.
void DrawWidgets(host::SceneObject& top, const host::Place& place);

}
