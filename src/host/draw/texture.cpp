#include "host/draw/texture.h"

#include <GLES3/gl3.h>

#include <mutex>
#include <utility>

namespace velmorine::host {

static std::mutex lock;
static std::vector<unsigned>& letGo = *new std::vector<unsigned>;  // never destroyed: textures may live to the very end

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
    glDeleteTextures(letGo.size(), letGo.data());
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

// Here and not on the card, where a software renderer first needs a tenth of a second to learn it.
static Picture Half(const Picture& whole) {
    const int width = std::max(1, whole.width / 2), height = std::max(1, whole.height / 2);
    Picture half{width, height, std::vector<uint32_t>(size_t(width) * height)};
    const int next = whole.width > 1, above = whole.height > 1 ? whole.width : 0;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const uint32_t* from = &whole.pixels[size_t(2 * y) * whole.width + 2 * x];
            uint32_t even = 0x20002, odd = 0x20002;  // two channels each
            for (uint32_t pixel : {from[0], from[next], from[above], from[above + next]})
                even += pixel & 0xFF00FF, odd += pixel >> 8 & 0xFF00FF;
            half.pixels[size_t(y) * width + x] = (even >> 2 & 0xFF00FF) | (odd >> 2 & 0xFF00FF) << 8;
        }
    return half;
}

void Texture::Prepare() const {
    if (fresh_.pixels.empty()) return;
    const int count = std::min(levels, 1 + int(std::log2(std::max(width_, height_))));
    copies_.clear();
    copies_.push_back(std::exchange(fresh_, {}));  // a list in braces would copy all its pixels
    for (uint32_t& pixel : copies_[0].pixels) pixel = Premultiplied(pixel);
    while (int(copies_.size()) < count) copies_.push_back(Half(copies_.back()));
}

unsigned Texture::Upload() const {
    Prepare();
    if (!card_) {
        glGenTextures(1, &card_);
        glBindTexture(GL_TEXTURE_2D, card_);
        glTexStorage2D(GL_TEXTURE_2D, copies_.size(), GL_RGBA8, width_, height_);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                        copies_.size() > 1 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
        for (int side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
    }
    glBindTexture(GL_TEXTURE_2D, card_);
    for (size_t i = 0; i < copies_.size(); ++i)
        glTexSubImage2D(GL_TEXTURE_2D, i, 0, 0, copies_[i].width, copies_[i].height, GL_RGBA, GL_UNSIGNED_BYTE,
                        copies_[i].pixels.data());
    copies_ = {}, changed_ = false;
    return card_;
}

Picture Texture::Read() const {
    if (!fresh_.pixels.empty() || (!card_ && copies_.empty())) return fresh_;
    Picture picture = changed_ ? copies_[0] : Picture{width_, height_, std::vector<uint32_t>(size_t(width_) * height_)};
    if (!changed_) {
        unsigned frame;
        glGenFramebuffers(1, &frame);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
        glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, card_, 0);
        glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
        glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
        glDeleteFramebuffers(1, &frame);
    }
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

void Texture::Fill(const void* pixels) {
    glBindTexture(GL_TEXTURE_2D, Card());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R, GL_BLUE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_B, GL_RED);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_ONE);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

}
