#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/arrangement.h"
#include "host/canvas/image.h"

namespace velmorine {

// A picture, and the part of its texture that shows.
struct SpriteCache {
    std::string name;
    host::Sprite sprite;
    host::Rect uvRect;

    SpriteCache() = default;
    explicit SpriteCache(host::Sprite sprite, std::string name = "")
        : name(std::move(name)), sprite(std::move(sprite)), uvRect(this->sprite.uv) {}
    static bool IsValid(const SpriteCache* cache) { return cache && cache->sprite.texture; }
    std::string ToString() const;
    bool Parse(std::string_view art);  // its name; "-" leaves the place empty
    static void Fields(auto&) {}
};

// A numbered list of pictures: `<SpritesComponent sprites="button_blue button_gray"/>`.
class SpritesComponent : public ManagedComponent {
public:
    std::vector<SpriteCache> sprites;

    // Null for a number or name that is not there. An enumeration counts by its value.
    template <class Key>
        requires std::is_enum_v<Key> || std::is_integral_v<Key>
    const SpriteCache* GetSpriteCache(Key key) const {
        const auto index = static_cast<size_t>(key);  // one below 0 is far too large
        return index < sprites.size() ? &sprites[index] : nullptr;
    }
    const SpriteCache* GetSpriteCache(std::string_view name) const;
    template <class Key> host::Sprite GetSprite(const Key& key) const {  // one that draws nothing, if it is not there
        const SpriteCache* cache = GetSpriteCache(key);
        return cache ? cache->sprite : host::Sprite{};
    }
    int SpriteCount() const { return int(sprites.size()); }
    int SpriteLast() const { return std::max(SpriteCount() - 1, 0); }

    virtual host::Edges AccessPixelOffset(int /*index*/) const { return {}; }  // for who cuts its pictures
    void ResetPixelOffset();                                                   // cuts them anew

    static void Fields(auto& f) { ManagedComponent::Fields(f), f("sprites", &SpritesComponent::sprites); }
};

namespace UIExtension {
// The part of its texture that a sprite shows, without so many pixels on the left and below, and on the right and above
// without these and the others.
host::Rect GetUVRect(const host::Sprite& sprite, const host::Edges& pixelOffset = {});
void SetSprite(host::Graphic* graphic, const SpriteCache* cache);  // an Image or RawImage; without a cache it stays
}

}
