#pragma once
#include "host/draw/picture.h"
#include "host/draw/shader.h"

#include <atomic>
#include <memory>
#include <span>

struct SDL_Window;

namespace velmorine::host {

// A corner of a quad. Each quad takes four consecutive vertices. Positions are in pixels, y up.
struct Vertex {
    Vec2 at, uv;
    Color32 color;  // premultiplied; with a lower alpha, it is blended additively
    int16_t clip[4];
    uint8_t softness[2], unused[2] = {};
};
struct DrawCall {
    size_t firstQuad;
    ShaderState state;
};

// Draws quads on the graphics card or, if there is none, on the CPU. Main thread only.
class Painter {
public:
    // Whether the painter creates mipmaps itself. If not, Texture::Prepare() creates them.
    static inline std::atomic<bool> makesMipmaps = false;

    Painter();
    virtual ~Painter();
    static Painter& Get();  // the current window's painter

    // Textures are identified by numbers. 0 means no texture, or the window.
    virtual unsigned CreateTexture(int width, int height, PixelFormat format) = 0;  // creates a transparent texture
    // Takes an image and its mipmaps, each half as large as the previous one, at most `levels` in total. If
    // `makesMipmaps` is true, only the image is passed, and the painter creates mipmaps when it needs them.
    virtual unsigned CreateTexture(std::vector<Picture> mipmaps, int levels) = 0;
    virtual void FillTexture(unsigned texture, PixelFormat format, int x, int y, int width, int height,
                             const void* pixels) = 0;
    virtual void ReadPixels(unsigned texture, Picture& target) = 0;  // `target` must already have the right size
    virtual void DeleteTextures(const std::vector<unsigned>& textures) = 0;

    virtual Vec2 Size() const = 0;  // size of the window in pixels
    // Clears the texture `targetTexture`, or the window if that is 0, and draws into it.
    virtual void Draw(std::span<const Vertex> quads, std::span<const DrawCall> calls, Vec2 size,
                      unsigned targetTexture) = 0;
    virtual void Show() = 0;                   // displays what was drawn into the window
    virtual bool waitsForRefresh() const = 0;  // whether Show() can wait for the screen's next refresh
};

// Whether there is a graphics card. This is checked before opening a window, because starting a software driver takes a
// lot of time and memory. The environment variable VELMORINE_CARD (0 or 1) overrides the result.
bool HasGpu();
std::unique_ptr<Painter> MakeGpuPainter(SDL_Window* window);  // null if the graphics card can't be used
std::unique_ptr<Painter> MakeSoftwarePainter(SDL_Window* window);

}
