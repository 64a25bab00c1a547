#pragma once
#include "host/draw/picture.h"
#include "host/draw/shader.h"

#include <atomic>
#include <memory>
#include <span>

struct SDL_Window;

namespace velmorine::host {

// A corner of a quad. Four consecutive vertices form one quad. Positions are in pixels, and y points up.
struct Vertex {
    Vec2 position, uv;
    Color32 color;  // already multiplied by the opacity; for additive painting, its alpha is 0
    int16_t clip[4];
    uint8_t softness[2], unused[2] = {};
};
struct DrawCall {
    size_t firstQuad;
    ShaderState state;
};

// Draws quads on the graphics card or on the CPU. Main thread only.
class Painter {
public:
    // Whether the painter creates the smaller copies of textures (mipmaps) itself. If not, Texture::PrepareUpload()
    // does.
    static inline std::atomic<bool> makesMipmaps = false;

    Painter();
    virtual ~Painter();
    static Painter& Get();  // returns the painter of the current window

    // Textures are identified by numbers. 0 means no texture or, as the target of Draw() or the source of ReadPixels(),
    // the window.
    virtual unsigned CreateTexture(int width, int height, PixelFormat format) = 0;  // fills the texture with zeros
    // Creates a texture from an image and its mipmaps, each with half the width and height of the previous one. If
    // `makesMipmaps` is true, pass only the image; `levels` is then the maximum number of sizes, including the full
    // one.
    virtual unsigned CreateTexture(std::vector<Picture> mipmaps, int levels) = 0;
    virtual void WritePixels(unsigned textureId, PixelFormat format, int x, int y, int width, int height,
                             const void* pixels) = 0;
    virtual void ReadPixels(unsigned textureId, Picture& picture) = 0;  // `picture` must have the size of its source
    virtual void DeleteTextures(const std::vector<unsigned>& textureIds) = 0;

    virtual Vec2 WindowSize() const = 0;  // returns the size of the window in pixels
    // Clears the target texture, or the window if `targetTextureId` is 0, and draws the quads into it.
    virtual void Draw(std::span<const Vertex> vertices, std::span<const DrawCall> drawCalls, Vec2 targetSize,
                      unsigned targetTextureId) = 0;
    virtual void Show() = 0;                   // displays the finished frame in the window
    virtual bool waitsForRefresh() const = 0;  // whether Show() can wait for the screen's next refresh (vsync)
};

// Whether there is a graphics card. To override the result, set the environment variable VELMORINE_CARD to 0 or 1.
bool HasGpu();
std::unique_ptr<Painter> MakeGpuPainter(SDL_Window* window);  // returns null if no OpenGL context can be created
std::unique_ptr<Painter> MakeSoftwarePainter(SDL_Window* window);

}
