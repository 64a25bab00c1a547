/*
 * Carries an image from main memory to the painter. New pixels wait in `pendingPicture_`,
 * PrepareUpload turns them into premultiplied `mipmaps_`, and Upload hands those over and keeps
 * just the painter's ID. Read looks through these stages in the same order, and Write brings the
 * pixels back to the first one. IDs that are no longer needed collect in a shared list, guarded by
 * a mutex, until FreeDestroyed deletes them.
 */
#include "host/draw/texture.h"

#include "host/draw/painter.h"

#include <sys/mman.h>
#include <unistd.h>

#include <mutex>
#include <utility>

namespace velmorine::host {

static std::mutex destroyedTexturesMutex;
// Never destroyed, because some textures are only destroyed when the program exits, and still need this list.
static std::vector<unsigned>& destroyedTextureIds = *new std::vector<unsigned>;

// `pendingPicture_` is declared before the members that read it, so it is already filled when they
// are initialized. An empty picture leaves `isChanged_` false, so GpuId() uploads nothing.
Texture::Texture(Picture picture, float pixelsPerUnit)
    : pixelsPerUnit(pixelsPerUnit),
      pendingPicture_(std::move(picture)),
      isChanged_(!pendingPicture_.pixels.empty()),
      width_(pendingPicture_.width),
      height_(pendingPicture_.height) {}

// Only queues the ID, because this can run on any thread and during a frame. An ID of 0 means that
// the painter has no texture yet.
Texture::~Texture() {
    if (!gpuId_) return;
    std::lock_guard lock(destroyedTexturesMutex);
    destroyedTextureIds.push_back(gpuId_);
}

void Texture::FreeDestroyed() {
    std::lock_guard lock(destroyedTexturesMutex);
    if (!destroyedTextureIds.empty()) Painter::Get().DeleteTextures(destroyedTextureIds);
    destroyedTextureIds.clear();
}

std::shared_ptr<Texture> Texture::Decode(std::string_view bytes, std::string_view name) {
    Picture picture = host::Decode(bytes, name);
    if (picture.pixels.empty()) return nullptr;
    auto texture = std::make_shared<Texture>(std::move(picture));
    texture->name = name;
    return texture;
}

std::shared_ptr<Texture> Texture::CreateRenderTarget(int width, int height) {
    auto texture = std::make_shared<Texture>(Picture{width, height, std::vector<uint32_t>(size_t(width) * height)});
    texture->levels = 1;
    return texture;
}

const std::shared_ptr<Texture>& Texture::White() {
    static const auto& white = *new auto(std::make_shared<Texture>(Picture{1, 1, {0xFFFFFFFF}}));
    return white;
}

// The new object takes over the ID: its destructor queues it for deletion like any other.
std::shared_ptr<Texture> Texture::Wrap(unsigned gpuId, int width, int height) {
    auto texture = std::make_shared<Texture>(Picture{width, height, {}});
    texture->gpuId_ = gpuId, texture->levels = 1;
    return texture;
}

static uint32_t Unpremultiply(uint32_t pixel) {
    const uint32_t alpha = pixel >> 24;
    // Alpha 0 would divide by zero, and 255 changes nothing.
    if (alpha == 255 || alpha == 0) return pixel;
    uint32_t unpremultiplied = alpha << 24;
    // Half of alpha is added to round to the nearest value: 64 with alpha 128 becomes 128. The
    // limit of 255 keeps a channel that exceeds its alpha from overflowing into the next.
    for (int shift : {0, 8, 16})
        unpremultiplied |= std::min(((pixel >> shift & 255) * 255 + alpha / 2) / alpha, 255u) << shift;
    return unpremultiplied;
}

// Frees the memory of large transparent areas, which are common in sprite sheets. The system returns zeros when they
// are read again, so they stay transparent.
static void FreeTransparentPages(Picture& picture) {
    const size_t pageSize = sysconf(_SC_PAGESIZE), pixelsPerPage = pageSize / sizeof(uint32_t);
    uint32_t* page = picture.pixels.data();
    uint32_t* const end = page + picture.pixels.size();
    // Moves to a page boundary, because madvise() needs one and a partly used page may hold other
    // data. With pages of 4096 bytes and data that starts 16 bytes into one, this skips 1020
    // pixels.
    for (page += (pageSize - reinterpret_cast<uintptr_t>(page) % pageSize) / sizeof *page;
         end - page >= ptrdiff_t(pixelsPerPage); page += pixelsPerPage)
        if (std::all_of(page, page + pixelsPerPage, [](uint32_t pixel) { return pixel == 0; }))
            madvise(page, pageSize, MADV_DONTNEED);
}

void Texture::PrepareUpload() const {
    // Nothing is pending if the work has already been done, so Upload can always call this.
    if (pendingPicture_.pixels.empty()) return;
    // Halving stops at one pixel: 256 x 64 allows 9 levels, of which the default of 4 are used.
    const int mipmapCount = std::min(levels, 1 + int(std::log2(std::max(width_, height_))));
    mipmaps_.clear();
    mipmaps_.push_back(std::exchange(pendingPicture_, {}));  // moved, because an initializer list would copy all pixels
    // Has to happen before shrinking, so that the hidden colours of transparent pixels don't bleed
    // into the smaller copies. It also turns those pixels into zeros, which FreeTransparentPages
    // looks for.
    for (uint32_t& pixel : mipmaps_[0].pixels) pixel = Premultiply(pixel);
    if (Painter::makesMipmaps) return FreeTransparentPages(mipmaps_[0]);
    while (int(mipmaps_.size()) < mipmapCount) mipmaps_.push_back(ShrinkByHalf(mipmaps_.back()));
}

unsigned Texture::Upload() const {
    PrepareUpload();
    if (gpuId_) {  // destroys the old texture later, because the current frame may still use it
        std::lock_guard lock(destroyedTexturesMutex);
        destroyedTextureIds.push_back(gpuId_);
    }
    gpuId_ = Painter::Get().CreateTexture(std::move(mipmaps_), levels);
    // Read and PrepareUpload rely on these being empty or reset once the painter owns the pixels.
    mipmaps_ = {}, isChanged_ = false;
    return gpuId_;
}

Picture Texture::Read() const {
    // A pending picture isn't premultiplied yet and is returned as it is. The other two sources,
    // the prepared full-size image and the painter's copy, are premultiplied and must be converted
    // back.
    if (!pendingPicture_.pixels.empty() || (!gpuId_ && mipmaps_.empty())) return pendingPicture_;
    Picture picture =
        isChanged_ ? mipmaps_[0] : Picture{width_, height_, std::vector<uint32_t>(size_t(width_) * height_)};
    if (!isChanged_) Painter::Get().ReadPixels(gpuId_, picture);
    for (uint32_t& pixel : picture.pixels) pixel = Unpremultiply(pixel);
    return picture;
}

void Texture::Write(int x, int y, const Picture& block) {
    // Read must run before `mipmaps_` is cleared, because it may take the pixels from there. Later
    // writes find the pending picture and skip this.
    if (pendingPicture_.pixels.empty()) pendingPicture_ = Read(), mipmaps_ = {};
    isChanged_ = true;
    // The limits are positions within the block. A block of width 10 at x = -3 in a texture of
    // width 5 copies its columns 3 to 7 to columns 0 to 4. If nothing overlaps, `left < right`
    // prevents a negative count.
    const int left = std::max(0, -x), right = std::min(block.width, width_ - x);
    const int bottom = std::max(0, -y), top = std::min(block.height, height_ - y);
    for (int row = bottom; row < top && left < right; ++row)
        std::copy_n(&block.pixels[size_t(row) * block.width + left], right - left,
                    &pendingPicture_.pixels[size_t(y + row) * width_ + x + left]);
}

std::shared_ptr<Texture> Texture::CreateStreaming(int width, int height, PixelFormat format) {
    auto texture = Wrap(Painter::Get().CreateTexture(width, height, format), width, height);
    texture->format_ = format;
    return texture;
}

// Goes straight to the painter's texture and bypasses the pending picture, so the texture must
// already have an ID. `pixels` must hold the whole image in `format_`.
void Texture::Fill(const void* pixels) { Painter::Get().WritePixels(gpuId_, format_, 0, 0, width_, height_, pixels); }

}
