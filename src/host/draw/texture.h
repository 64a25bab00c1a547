#pragma once
#include "host/draw/geometry.h"
#include "host/draw/picture.h"

#include <memory>
#include <string>

namespace velmorine::host {

// A picture for the graphics card, held by everybody who shows it (std::shared_ptr). It may be made and let go on any
// thread; it is uploaded when it is first drawn.
class Texture {
public:
    explicit Texture(Picture picture, float pixelsPerUnit = 1);
    ~Texture();
    Texture(const Texture&) = delete;

    static std::shared_ptr<Texture> Decode(std::string_view bytes, std::string_view name);  // null if it is broken
    static std::shared_ptr<Texture> Target(int width, int height);  // clear, to draw into: see Batcher::End
    static const std::shared_ptr<Texture>& White();  // a single pixel: what is drawn with it costs next to nothing
    // One that the graphics card already has, and that its maker fills.
    static std::shared_ptr<Texture> Of(unsigned card, int width, int height);

    int width() const { return width_; }  // pixels
    int height() const { return height_; }
    Vec2 size() const { return Vec2{float(width_), float(height_)} * (1 / pixelsPerUnit); }  // reference units

    // Before it is first drawn, pixels are read as they were written, and written at no cost. Later only on the main
    // thread, and the colours of nearly clear pixels are lost.
    Picture Read() const;
    void Write(int x, int y, const Picture& block);  // what lies outside is left out

    // For pictures that change all the time. Main thread.
    static std::shared_ptr<Texture> ToFill(int width, int height, PixelFormat format = PixelFormat::Colors);
    void Fill(const void* pixels);  // all of them anew, the lowest row first

    std::string name;
    float pixelsPerUnit = 1;
    int levels = 4;  // half, quarter … copies, counted from the whole: they keep a photo calm where it is drawn small

    void Prepare() const;  // does the long part of the upload, for a thread that has the time
    // Main thread. The graphics card's number for it, once it has all pixels.
    unsigned Card() const { return changed_ ? Upload() : card_; }
    static void Clean();  // frees on the card what was let go; not between gathering and drawing a frame

private:
    unsigned Upload() const;
    mutable Picture fresh_;                // what is not uploaded yet
    mutable std::vector<Picture> copies_;  // the same, prepared: as it is drawn, and each half as large as the last
    mutable bool changed_;
    mutable unsigned card_ = 0;
    int width_, height_;
    PixelFormat format_ = PixelFormat::Colors;
};

}
