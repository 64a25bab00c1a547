#include "host/draw/texture.h"

#include "host/draw/painter.h"

#include <sys/mman.h>
#include <unistd.h>

#include <mutex>
#include <utility>

namespace velmorine::host {

static std::mutex lock;
static std::vector<unsigned>& letGo = *new std::vector<unsigned>;  // not destroyed, because textures may outlive it

Texture::Texture(Picture picture, float pixelsPerUnit)
    : pixelsPerUnit(pixelsPerUnit),
      fresh_(std::move(picture)),
      changed_(!fresh_.pixels.empty()),
      width_(fresh_.width),
      height_(fresh_.height) {}

Texture::~Texture() {
    if (!card_) return;
    std::lock_guard held(lock);
    letGo.push_back(card_);
}

void Texture::Clean() {
    std::lock_guard held(lock);
    if (!letGo.empty()) Painter::Get().Free(letGo);
    letGo.clear();
}

std::shared_ptr<Texture> Texture::Decode(std::string_view bytes, std::string_view name) {
    Picture picture = host::Decode(bytes, name);
    if (picture.pixels.empty()) return nullptr;
    auto texture = std::make_shared<Texture>(std::move(picture));
    texture->name = name;
    return texture;
}

std::shared_ptr<Texture> Texture::Target(int width, int height) {
    auto texture = std::make_shared<Texture>(Picture{width, height, std::vector<uint32_t>(size_t(width) * height)});
    texture->levels = 1;
    return texture;
}

const std::shared_ptr<Texture>& Texture::White() {
    static const auto& white = *new auto(std::make_shared<Texture>(Picture{1, 1, {0xFFFFFFFF}}));
    return white;
}

std::shared_ptr<Texture> Texture::Of(unsigned card, int width, int height) {
    auto texture = std::make_shared<Texture>(Picture{width, height, {}});
    texture->card_ = card, texture->levels = 1;
    return texture;
}

static uint32_t Straight(uint32_t pixel) {
    const uint32_t alpha = pixel >> 24;
    if (alpha == 255 || alpha == 0) return pixel;
    uint32_t result = alpha << 24;
    for (int shift : {0, 8, 16}) result |= std::min(((pixel >> shift & 255) * 255 + alpha / 2) / alpha, 255u) << shift;
    return result;
}

// Returns memory pages that are completely transparent to the system, which then reads them as zeros. Sprite sheets
// have many of them.
static void FreeClear(Picture& picture) {
    const size_t page = sysconf(_SC_PAGESIZE), pixels = page / sizeof(uint32_t);
    uint32_t* at = picture.pixels.data();
    uint32_t* const end = at + picture.pixels.size();
    for (at += (page - reinterpret_cast<uintptr_t>(at) % page) / sizeof *at; end - at >= ptrdiff_t(pixels);
         at += pixels)
        if (std::all_of(at, at + pixels, [](uint32_t pixel) { return pixel == 0; })) madvise(at, page, MADV_DONTNEED);
}

void Texture::Prepare() const {
    if (fresh_.pixels.empty()) return;
    const int count = std::min(levels, 1 + int(std::log2(std::max(width_, height_))));
    copies_.clear();
    copies_.push_back(std::exchange(fresh_, {}));  // an initializer list would copy all pixels
    for (uint32_t& pixel : copies_[0].pixels) pixel = Premultiplied(pixel);
    if (Painter::makesCopies) return FreeClear(copies_[0]);
    while (int(copies_.size()) < count) copies_.push_back(Half(copies_.back()));
}

unsigned Texture::Upload() const {
    Prepare();
    if (card_) {  // the current frame may already use the old texture, so it is freed later
        std::lock_guard held(lock);
        letGo.push_back(card_);
    }
    card_ = Painter::Get().Make(std::move(copies_), levels);
    copies_ = {}, changed_ = false;
    return card_;
}

Picture Texture::Read() const {
    if (!fresh_.pixels.empty() || (!card_ && copies_.empty())) return fresh_;
    Picture picture = changed_ ? copies_[0] : Picture{width_, height_, std::vector<uint32_t>(size_t(width_) * height_)};
    if (!changed_) Painter::Get().Read(card_, picture);
    for (uint32_t& pixel : picture.pixels) pixel = Straight(pixel);
    return picture;
}

void Texture::Write(int x, int y, const Picture& block) {
    if (fresh_.pixels.empty()) fresh_ = Read(), copies_ = {};
    changed_ = true;
    const int left = std::max(0, -x), right = std::min(block.width, width_ - x);
    const int bottom = std::max(0, -y), top = std::min(block.height, height_ - y);
    for (int row = bottom; row < top && left < right; ++row)
        std::copy_n(&block.pixels[size_t(row) * block.width + left], right - left,
                    &fresh_.pixels[size_t(y + row) * width_ + x + left]);
}

std::shared_ptr<Texture> Texture::ToFill(int width, int height, PixelFormat format) {
    auto texture = Of(Painter::Get().Make(width, height, format), width, height);
    texture->format_ = format;
    return texture;
}

void Texture::Fill(const void* pixels) { Painter::Get().Fill(card_, format_, 0, 0, width_, height_, pixels); }

}
