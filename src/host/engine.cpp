#include "host/engine.h"

#include "host/device/device.h"
#include "host/draw/screenshot.h"

namespace velmorine::host {

void Engine::Frame(const Input& input, double seconds, bool shown) {
    Device::screen = window.Size();
    canvas.Take(input);
    scene.Frame(seconds, [&] {
        const std::string picture = std::exchange(Screenshot::wanted, {});
        const bool isDrawn = shown || !picture.empty();
        Texture::Clean();
        canvas.Draw(scene.root, Device::screen);
        if (isDrawn) window.Draw(canvas.batcher, Device::screen);
        if (!picture.empty()) Screenshot::isTaken = window.SavePicture(picture);
    });
}

}
