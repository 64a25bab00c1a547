/*
 * Shows a varying set of sprites whose scene objects come from a pool and are looked up by the
 * caller's key. BeginUpdate() marks the sprites in the pool as unused, a render call marks its
 * sprite as used again, and EndUpdate() deactivates those still unmarked. A sprite therefore stays
 * visible only if its key is requested between these two calls in every frame.
 */
#include "widgets/hud/sprite_set.h"

#include "host/time/clock.h"

#include <fmt/core.h>

#include <stdexcept>

namespace velmorine {

using host::Vec2;

void UISpriteSet::OnCreated() {
    // Stores the full names, so that later lookups need no prefix: "hp_" and "full" become
    // "hp_full". This must run once, and before the pool is made, because new sprites start with
    // the first name.
    for (auto& name : SpriteNames) name = SpriteNamePrefix + name;
    OnMakePool();
}

void UISpriteSet::OnMakePool() {
    Pool.Allocator = [this](auto&) {
        host::SceneObject& base = ObjectBase ? *ObjectBase : object();
        UISprite& sprite = WidgetTools::AddSprite(base, Atlas, SpriteNames.empty() ? "" : SpriteNames[0]);
        sprite.object().name = fmt::format("{}_s{:03}", object().name, Pool.Count());
        sprite.object().box.pivot = SpritePivot;
        sprite.object().SetActive(false);
        return SpriteCache{&sprite};
    };
    Pool.Reserve(SpriteMaxCount);
}

void UISpriteSet::BeginUpdate() {
    for (auto* node = Pool.First(); node; node = node->Next()) node->Value.use = false;
}

UISpriteSet::SpriteCache& UISpriteSet::GetSpriteCache(int key) {
    auto* node = Pool.Find([&](const SpriteCache& cache) { return cache.key == key; });
    if (!node) {
        node = Pool.AllocLast();
        node->Value.key = key;
        node->Value.sprite->object().SetActive(true);
    }
    node->Value.use = true;
    return node->Value;
}

UISprite& UISpriteSet::PlaceSprite(SpriteCache& cache, Vec2 pos, Vec2 size, int depth) {
    host::Box& box = cache.sprite->object().box;
    box.pos = pos, box.z = 1, box.size = size;  // z = 1 puts the sprite behind siblings at z = 0, whatever their depth
    cache.sprite->depth = depth;
    return *cache.sprite;
}

UISprite& UISpriteSet::RenderSprite(int key, Vec2 pos, Vec2 size, int index, int depth) {
    SpriteCache& cache = GetSpriteCache(key);
    cache.sprIdx = index, cache.sprite->spriteName = SpriteNames.at(index);
    return PlaceSprite(cache, pos, size, depth);
}

UISprite& UISpriteSet::RenderSpriteAutoAnim(int key, Vec2 pos, Vec2 size, float fps, int depth) {
    if (SpriteNames.size() < 2)
        throw std::logic_error(fmt::format("ERROR: spriteset animate error. sprite len = {}", SpriteNames.size()));
    SpriteCache& cache = GetSpriteCache(key);
    // At 10 fps, an image lasts 0.1 s. With frames of 0.03 s, the fourth call reaches 0.12, moves
    // on by one image and carries over 0.02. If fps is 0 or less, the image stays.
    if (fps > 0 && (cache.deltaTime += host::Clock::delta) > 1 / fps) {
        cache.deltaTime -= 1 / fps;
        cache.sprIdx = (cache.sprIdx + 1) % SpriteNames.size();
        cache.sprite->spriteName = SpriteNames[cache.sprIdx];
    }
    return PlaceSprite(cache, pos, size, depth);
}

host::Rect UISpriteSet::CalcSpriteUV(int index, const host::Rect& offset) const {
    const auto* sprite = UIAtlas::FromFolder(Atlas).GetSprite(SpriteNames.at(index));
    return sprite ? sprite->UV(offset) : host::Rect{};
}

void UISpriteSet::EndUpdate() {
    for (auto* node = Pool.Last(); node;) {
        // Read before Remove() takes the node out of the list.
        auto* previous = node->Previous();
        if (!node->Value.use) {
            node->Value.sprite->object().SetActive(false);
            Pool.Remove(node);
        }
        node = previous;
    }
}

}
