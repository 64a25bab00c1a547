#pragma once
#include "host/canvas/canvas.h"
#include "host/draw/window.h"

namespace velmorine::host {

// All that is alive, and what shows it.
class Engine {
public:
    explicit Engine(Window& window) : window(window) {}

    // Touches reach what the last frame drew. What is not to be shown is laid out all the same, so that the game goes
    // its way, but costs the graphics card nothing.
    void Frame(const Input& input, double seconds, bool shown = true);

    Window& window;
    Scene scene;
    Canvas canvas;
};

}
