/*
 * Remembers the most recently created painter, so that Get() can return it.
 */
#include "host/draw/painter.h"

namespace velmorine::host {

static Painter* currentPainter = nullptr;
Painter::Painter() { currentPainter = this; }
Painter::~Painter() { currentPainter = nullptr; }
Painter& Painter::Get() { return *currentPainter; }

}
