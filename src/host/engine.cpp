#include "host/engine.h"

#include "host/device/device.h"

namespace velmorine::host {

void Engine::Frame(const Input& input, double seconds, bool shown) {
    Device::screen = window.Size();
    canvas.Take(input);
    scene.Frame(seconds, [&] {
        if (shown) window.Clear();
        else Texture::Clean();
        canvas.Draw(scene.root, Device::screen);
        if (shown) canvas.batcher.End();
    });
}

}
