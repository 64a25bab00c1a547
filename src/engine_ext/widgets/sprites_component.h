#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/arrangement.h"
#include "host/canvas/image.h"

namespace velmorine {

struct SpriteCache {
    std::string name;
    host::Sprite sprite;
    host::Rect uvRect;

    SpriteCache() = default;
    explicit SpriteCache(host::Sprite sprite, std::string name = "")
        : name(std::move(name)), sprite(std::move(sprite)), uvRect(this->sprite.uv) {}
    static bool IsValid(const SpriteCache* spriteCache) { return spriteCache && spriteCache->sprite.texture; }
    std::string ToString() const;
    bool Parse(std::string_view imageName);  // parses an image name; "-" stands for no image
    static void VisitFields(auto&) {}
};

// A list of images, accessed by index or name: `<SpritesComponent sprites="button_blue button_gray"/>`.
class SpritesComponent : public ManagedComponent {
public:
    std::vector<SpriteCache> sprites;

    // Returns null if `key` is out of range. `key` can be an index or an enumerator.
    template <class Key>
        requires std::is_enum_v<Key> || std::is_integral_v<Key>
    const SpriteCache* GetSpriteCache(Key key) const {
        const auto index = static_cast<size_t>(key);  // turns a negative index into a huge one, which is out of range
        return index < sprites.size() ? &sprites[index] : nullptr;
    }
    const SpriteCache* GetSpriteCache(std::string_view name) const;
    // Returns an empty sprite if the image doesn't exist.
    template <class Key> host::Sprite GetSprite(const Key& key) const {
        const SpriteCache* spriteCache = GetSpriteCache(key);
        return spriteCache ? spriteCache->sprite : host::Sprite{};
    }
    int SpriteCount() const { return int(sprites.size()); }
    int SpriteLast() const { return std::max(SpriteCount() - 1, 0); }

    // Returns how much ResetPixelOffset() crops from an image; see GetUVRect().
    virtual host::Edges AccessPixelOffset(int /*index*/) const { return {}; }
    void ResetPixelOffset();

    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("sprites", &SpritesComponent::sprites);
    }
};

namespace UIExtension {
// Returns the part of the texture that a sprite shows, after cropping it by `pixelOffset`. The right edge is cropped by
// left + right, and the top edge by bottom + top.
host::Rect GetUVRect(const host::Sprite& sprite, const host::Edges& pixelOffset = {});
// Shows the image on an Image or RawImage. If `spriteCache` is null, changes nothing.
void SetSprite(host::Graphic* graphic, const SpriteCache* spriteCache);
}

}
