#pragma once
#include "host/draw/geometry.h"
#include "host/draw/picture.h"

#include <memory>
#include <string>

namespace velmorine::host {

// A texture for the graphics card, shared by everything that shows it. It can be created and destroyed on any thread,
// and is uploaded when it is first drawn.
class Texture {
public:
    explicit Texture(Picture picture, float pixelsPerUnit = 1);
    ~Texture();
    Texture(const Texture&) = delete;

    static std::shared_ptr<Texture> Decode(std::string_view bytes, std::string_view name);  // null if it is invalid
    static std::shared_ptr<Texture> CreateTarget(int width, int height);  // transparent at first; see Batcher::End
    static const std::shared_ptr<Texture>& White();  // a single white pixel, for plain areas, which are drawn faster
    // Wraps a texture that is already on the graphics card. The caller fills it.
    static std::shared_ptr<Texture> Wrap(unsigned gpuId, int width, int height);

    int width() const { return width_; }  // in pixels
    int height() const { return height_; }
    Vec2 size() const { return Vec2{float(width_), float(height_)} * (1 / pixelsPerUnit); }  // in reference units

    // Until the texture is prepared or drawn, `Read` and `Write` are exact and cheap. After that, they only work on the
    // main thread, and nearly transparent pixels lose their colour.
    Picture Read() const;
    void Write(int x, int y, const Picture& block);  // parts outside the texture are ignored

    // Creates a texture for constantly changing images, such as a video. Main thread only.
    static std::shared_ptr<Texture> CreateStreaming(int width, int height, PixelFormat format = PixelFormat::Colors);
    void Fill(const void* pixels);  // replaces all pixels, starting with the bottom row

    std::string name;
    float pixelsPerUnit = 1;
    int levels = 4;  // number of mipmap levels, including the full size; they prevent flicker when the image is small

    void Prepare() const;  // does the slow part of the upload; can be called on another thread
    // The texture's number on the graphics card. Uploads the texture first if it has changed. Main thread only.
    unsigned GpuId() const { return isChanged_ ? Upload() : gpuId_; }
    // Frees destroyed textures on the graphics card. Must not be called between Batcher::Begin and End.
    static void FreeDestroyed();

private:
    unsigned Upload() const;
    mutable Picture newPicture_;            // pixels that aren't prepared yet
    mutable std::vector<Picture> mipmaps_;  // the prepared mipmaps, premultiplied, starting with the full size
    mutable bool isChanged_;
    mutable unsigned gpuId_ = 0;
    int width_, height_;
    PixelFormat format_ = PixelFormat::Colors;
};

}
