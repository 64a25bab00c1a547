/*
 * Looks up images by name, works out which part of the texture each one shows, and puts them on
 * graphics. A new entry starts with the sprite's own uv rectangle, which ResetPixelOffset replaces
 * with a cropped one. That rectangle matters only to a RawImage, as an Image receives the sprite
 * itself.
 */
#include "engine_ext/widgets/sprites_component.h"

#include "host/draw/art.h"

#include <fmt/format.h>

namespace velmorine {

bool SpriteCache::Parse(std::string_view imageName) {
    *this = imageName == "-" ? SpriteCache() : SpriteCache(host::GetArt(imageName), std::string(imageName));
    return true;
}

std::string SpriteCache::ToString() const {
    const auto& texture = sprite.texture;
    const host::Vec2 size = uvRect.size();
    return fmt::format("{{SPR:{}, TEXTURE:{}, UV:(x:{:.2f}, y:{:.2f}, width:{:.2f}, height:{:.2f})}}",
                       texture ? name : "null",
                       texture ? fmt::format("{}x{}", texture->width(), texture->height()) : "null", uvRect.min.x,
                       uvRect.min.y, size.x, size.y);
}

// The result points into the vector, so it is valid only until `sprites` reallocates or the entry
// is removed.
const SpriteCache* SpritesComponent::GetSpriteCache(std::string_view name) const {
    const auto found = std::ranges::find(sprites, name, &SpriteCache::name);
    // An empty name finds nothing, because entries parsed from "-" have empty names too.
    return found == sprites.end() || name.empty() ? nullptr : &*found;
}

// Crops from the sprite's own uv rather than the current uvRect, so repeated calls don't add up.
void SpritesComponent::ResetPixelOffset() {
    for (int i = 0; i < SpriteCount(); ++i)
        if (SpriteCache::IsValid(&sprites[i]))
            sprites[i].uvRect = UIExtension::GetUVRect(sprites[i].sprite, AccessPixelOffset(i));
}

host::Rect UIExtension::GetUVRect(const host::Sprite& sprite, const host::Edges& pixelOffset) {
    if (!sprite.texture) return sprite.uv;
    // Offsets are in pixels, but uv is a fraction of the texture: 4 pixels of a 200 pixel wide
    // texture are 0.02.
    const host::Vec2 pixelSize{1.f / sprite.texture->width(), 1.f / sprite.texture->height()};
    const host::Vec2 lowerLeftOffset{pixelOffset.left, pixelOffset.bottom},
        upperRightOffset{pixelOffset.right, pixelOffset.top};
    return {sprite.uv.min + lowerLeftOffset * pixelSize,
            sprite.uv.max - (lowerLeftOffset + upperRightOffset) * pixelSize};
}

void UIExtension::SetSprite(host::Graphic* graphic, const SpriteCache* spriteCache) {
    if (!spriteCache) return;
    if (auto* image = dynamic_cast<host::Image*>(graphic)) image->SetSprite(spriteCache->sprite);
    if (auto* image = dynamic_cast<host::RawImage*>(graphic))
        image->texture = spriteCache->sprite.texture, image->uv = spriteCache->uvRect;
}

}
