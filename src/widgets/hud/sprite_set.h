#pragma once
#include "foundation/collection/cached_pool.h"
#include "widgets/image/sprite.h"

namespace velmorine {

// A pool of sprites that are requested by key every frame. EndUpdate() hides those that weren't requested and keeps
// them for reuse.
class UISpriteSet : public host::Component {
public:
    std::string Atlas;                  // art folder name
    Ref<host::SceneObject> ObjectBase;  // parent of the sprites; defaults to this component's object
    int SpriteMaxCount = 16;            // number of sprites created in advance, not a limit
    std::vector<std::string> SpriteNames;
    std::string SpriteNamePrefix;
    host::Vec2 SpritePivot{0.5f, 0.5f};

    void BeginUpdate();
    UISprite& RenderSprite(int key, host::Vec2 pos, host::Vec2 size, int sprIdx, int depth);
    // Cycles through all SpriteNames. Throws std::logic_error if there are fewer than two.
    UISprite& RenderSpriteAutoAnim(int key, host::Vec2 pos, host::Vec2 size, float fps, int depth);
    void EndUpdate();
    int SpriteRenderCount() const { return Pool.Count(); }
    // Returns the texture coordinates of an image, with its edges moved by `offset` units (y points up). Returns an
    // empty rectangle if the image is missing.
    host::Rect CalcSpriteUV(int sprIdx, const host::Rect& offset) const;

    struct SpriteCache {
        UISprite* sprite;
        int key = 0, sprIdx = 0;
        float deltaTime = 0;
        bool use = false;  // whether the sprite was requested in this frame
    };
    SpriteCache& GetSpriteCache(int key);  // shows the sprite for `key`, without updating its image or position

    void OnCreated() override;
    static void VisitFields(auto& visit) {
        using Self = UISpriteSet;
        Component::VisitFields(visit), visit("Atlas", &Self::Atlas), visit("ObjectBase", &Self::ObjectBase, true);
        visit("SpriteMaxCount", &Self::SpriteMaxCount), visit("SpriteNames", &Self::SpriteNames);
        visit("SpriteNamePrefix", &Self::SpriteNamePrefix), visit("SpritePivot", &Self::SpritePivot);
    }

protected:
    virtual void OnMakePool();  // creates the first SpriteMaxCount sprites
    CachedPool<SpriteCache> Pool;

private:
    UISprite& PlaceSprite(SpriteCache& cache, host::Vec2 pos, host::Vec2 size, int depth);
};

}
