#pragma once
#include "host/canvas/canvas.h"
#include "host/draw/window.h"

namespace velmorine::host {

class Engine {
public:
    explicit Engine(Window& window) : window(window) {}

    // Touches hit what the previous frame drew. If `isVisible` is false, the frame is still laid out, because the game
    // depends on it, but only painted if a screenshot was requested.
    void Frame(const Input& input, double seconds, bool isVisible = true);

    Window& window;
    Scene scene;
    Canvas canvas;
};

}
