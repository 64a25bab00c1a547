#pragma once
#include "host/draw/texture.h"

#include <concepts>

namespace velmorine::host {

// An image that can be drawn: a texture, or a part of one.
struct Sprite {
    Sprite() = default;
    template <std::convertible_to<std::shared_ptr<const Texture>> TexturePointer>
    Sprite(TexturePointer newTexture) : texture(std::move(newTexture)), size(texture ? texture->size() : Vec2{}) {}
    Sprite(std::shared_ptr<const Texture> texture, Rect uv, Vec2 size)
        : texture(std::move(texture)), uv(uv), size(size) {}

    std::shared_ptr<const Texture> texture;  // if null, nothing is drawn unless a material provides a texture
    Rect uv{{0, 0}, {1, 1}};
    Vec2 size;         // in reference units, unless stated otherwise
    float border = 0;  // width of the border that isn't stretched when the image is resized, in reference units
};

}
