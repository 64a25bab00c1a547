#pragma once
#include "host/draw/picture.h"
#include "host/draw/shader.h"

#include <atomic>
#include <memory>
#include <span>

struct SDL_Window;

namespace velmorine::host {

// Each four are a quad. Places are in pixels, y up.
struct Vertex {
    Vec2 at, uv;
    Color32 color;  // premultiplied: with less alpha than that it adds its light
    int16_t clip[4];
    uint8_t softness[2], unused[2] = {};
};
struct DrawCall {
    size_t firstQuad;
    ShaderUse use;
};

// Turns quads into pixels: on the graphics card or, where there is none, on the processor's cores. Main thread only.
class Painter {
public:
    // Who prepares a texture, on any thread, leaves its smaller copies to the painter.
    static inline std::atomic<bool> makesCopies = false;

    Painter();
    virtual ~Painter();
    static Painter& Get();  // that of the window

    // Textures have numbers. 0 is none, or the window.
    virtual unsigned Make(int width, int height, PixelFormat format) = 0;  // clear
    // The picture itself and copies, each half as large as the last, for where it is drawn much smaller: `levels` of
    // them in all. Who makesCopies does so when one is needed.
    virtual unsigned Make(std::vector<Picture> copies, int levels) = 0;
    virtual void Fill(unsigned texture, PixelFormat format, int x, int y, int width, int height,
                      const void* pixels) = 0;
    virtual void Read(unsigned texture, Picture& into) = 0;  // as many as that has room for
    virtual void Free(const std::vector<unsigned>& textures) = 0;

    virtual Vec2 Size() const = 0;  // of the window, in pixels
    // Into the window, or a texture, which are clear before.
    virtual void Draw(std::span<const Vertex> quads, std::span<const DrawCall> calls, Vec2 size, unsigned into) = 0;
    virtual void Show() = 0;         // the window's picture
    virtual bool waits() const = 0;  // until the screen's next refresh
};

// Asked before a window opens: a driver that draws without a card takes much time and memory just to begin. Where
// VELMORINE_CARD is 0 or 1, that holds.
bool HasCard();
std::unique_ptr<Painter> MakeCardPainter(SDL_Window* window);  // null if it can't draw
std::unique_ptr<Painter> MakeOwnPainter(SDL_Window* window);   // null for an unseen one

}
