#pragma once
#include "host/draw/geometry.h"
#include "host/draw/picture.h"

#include <memory>
#include <string>

namespace velmorine::host {

// An image that can be drawn. Unless stated otherwise, it can be created and destroyed on any thread, because GpuId()
// uploads it later.
class Texture {
public:
    explicit Texture(Picture picture, float pixelsPerUnit = 1);
    ~Texture();
    Texture(const Texture&) = delete;

    // Returns null if `bytes` can't be decoded.
    static std::shared_ptr<Texture> Decode(std::string_view bytes, std::string_view name);
    // Creates a transparent texture to draw into.
    static std::shared_ptr<Texture> CreateRenderTarget(int width, int height);
    static const std::shared_ptr<Texture>& White();  // returns a single white pixel, for drawing areas in one colour
    // Creates a Texture object for a texture that the painter has already created.
    static std::shared_ptr<Texture> Wrap(unsigned gpuId, int width, int height);

    int width() const { return width_; }  // in pixels
    int height() const { return height_; }
    Vec2 size() const { return Vec2{float(width_), float(height_)} * (1 / pixelsPerUnit); }  // in reference units

    // `Read` and `Write` are fast until the texture is uploaded. After that, `Read` and the next `Write` must get the
    // pixels back from the painter, which is slow and only works on the main thread.
    Picture Read() const;
    void Write(int x, int y, const Picture& block);  // ignores parts outside the texture

    // Creates a texture for an image that changes constantly, such as a video. Main thread only.
    static std::shared_ptr<Texture> CreateStreaming(int width, int height, PixelFormat format = PixelFormat::Colors);
    void Fill(const void* pixels);  // replaces all pixels; the first row of `pixels` becomes the bottom row

    std::string name;
    float pixelsPerUnit = 1;
    // Maximum number of mipmap levels, including the full-size image. Mipmaps are smaller copies, which prevent flicker
    // when the image is drawn small.
    int levels = 4;

    void PrepareUpload() const;  // does the slow part of the upload in advance; can be called on another thread
    // Returns the painter's ID for the texture. Uploads the image first if it has changed. Main thread only.
    unsigned GpuId() const { return isChanged_ ? Upload() : gpuId_; }
    // Frees the painter's copies of destroyed textures. Must not be called while a frame is being drawn, which may
    // still use them.
    static void FreeDestroyed();

private:
    unsigned Upload() const;
    mutable Picture pendingPicture_;        // the new or changed image, until PrepareUpload()
    mutable std::vector<Picture> mipmaps_;  // the full-size image and any smaller copies, ready for the upload
    mutable bool isChanged_;
    mutable unsigned gpuId_ = 0;
    int width_, height_;
    PixelFormat format_ = PixelFormat::Colors;
};

}
