/*
 * Counts the existing TouchLock objects and keeps the canvas locked until the last one is gone, so
 * locks can overlap.
 */
#include "shell/scene/touch_lock.h"

#include "host/canvas/canvas.h"

namespace velmorine {

static void SetCanvasLocked(bool locked) {
    if (host::Canvas::Exists() && host::Canvas::Get().isLocked() != locked) host::Canvas::Get().Lock(locked);
}

TouchLock::TouchLock() { SetCanvasLocked(++count_ > 0); }
TouchLock::~TouchLock() { SetCanvasLocked(--count_ > 0); }

}
