#include "shell/scene/touch_lock.h"

#include "host/canvas/canvas.h"

namespace velmorine {

static void Apply(bool locked) {
    if (host::Canvas::Exists() && host::Canvas::Get().locked() != locked) host::Canvas::Get().Lock(locked);
}

TouchLock::TouchLock() { Apply(++held_ > 0); }
TouchLock::~TouchLock() { Apply(--held_ > 0); }

}
