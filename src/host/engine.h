#pragma once
#include "host/canvas/canvas.h"
#include "host/draw/window.h"

namespace velmorine::host {

class Engine {
public:
    explicit Engine(Window& window) : window(window) {}

    // Runs one frame. If `isVisible` is false, the frame is only painted if a screenshot was requested.
    void RunFrame(const Input& input, double seconds, bool isVisible = true);

    Window& window;
    Scene scene;
    Canvas canvas;
};

}
