#include "host/engine.h"

#include "host/device/device.h"
#include "host/draw/screenshot.h"

namespace velmorine::host {

void Engine::Frame(const Input& input, double seconds, bool isVisible) {
    Device::screen = window.Size();
    canvas.HandleInput(input);
    scene.Frame(seconds, [&] {
        const std::string screenshotFile = std::exchange(Screenshot::requestedFile, {});
        const bool mustPaint = isVisible || !screenshotFile.empty();
        Texture::FreeDestroyed();
        canvas.Draw(scene.root, Device::screen);
        if (mustPaint) window.Draw(canvas.batcher, Device::screen);
        if (!screenshotFile.empty()) Screenshot::isSaved = window.SavePicture(screenshotFile);
    });
}

}
