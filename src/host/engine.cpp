/*
 * Runs one frame: passes the input to the canvas, then runs the scene with a callback that draws
 * the canvas and, if needed, paints the window and saves a screenshot.
 */
#include "host/engine.h"

#include "host/device/device.h"
#include "host/draw/screenshot.h"

namespace velmorine::host {

void Engine::RunFrame(const Input& input, double seconds, bool isVisible) {
    Device::frameSize = window.FrameSize();
    canvas.HandleInput(input);
    scene.RunFrame(seconds, [&] {
        // Taking the file name also clears it, so one request saves a single frame.
        const std::string screenshotFile = std::exchange(Screenshot::requestedFile, {});
        const bool mustPaint = isVisible || !screenshotFile.empty();
        Texture::FreeDestroyed();
        canvas.Draw(scene.root, Device::frameSize);
        if (mustPaint) window.Draw(canvas.batcher, Device::frameSize);
        if (!screenshotFile.empty()) Screenshot::isSaved = window.SaveFrame(screenshotFile);
    });
}

}
