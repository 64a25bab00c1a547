#include "host/draw/painter.h"

namespace velmorine::host {

static Painter* thePainter = nullptr;
Painter::Painter() { thePainter = this; }
Painter::~Painter() { thePainter = nullptr; }
Painter& Painter::Get() { return *thePainter; }

}
