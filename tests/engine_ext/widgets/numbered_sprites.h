/*
 * Gives tests sprites that can be told apart by name, and reads that name back from an image.
 */
#pragma once
#include "engine_ext/widgets/sprites_component.h"

namespace velmorine {

// Creates sprites whose textures are named after their indices.
inline std::vector<SpriteCache> MakeNumberedSprites(int count) {
    std::vector<SpriteCache> sprites;
    for (int i = 0; i < count; ++i) {
        auto texture = std::make_shared<host::Texture>(host::Picture{1, 1, {0}});
        texture->name = std::to_string(i);
        sprites.emplace_back(texture);
    }
    return sprites;
}

// Throws std::bad_cast if the graphic isn't an Image. An image without a texture yields an empty
// text.
inline std::string NumberOn(host::Graphic* image) {
    auto& texture = dynamic_cast<host::Image&>(*image).sprite().texture;
    return texture ? texture->name : "";
}

}
