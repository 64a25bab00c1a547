#include "host/draw/painter.h"

namespace velmorine::host {

static Painter* current = nullptr;
Painter::Painter() { current = this; }
Painter::~Painter() { current = nullptr; }
Painter& Painter::Get() { return *current; }

}
