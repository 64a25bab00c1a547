#pragma once
#include "foundation/collection/cached_pool.h"
#include "widgets/image/sprite.h"

namespace velmorine {

// Widgets that are asked for by number in each frame, and hidden in the first in which they are not. They are reused.
class UISpriteSet : public host::Component {
public:
    std::string Atlas;                  // its folder of art
    Ref<host::SceneObject> ObjectBase;  // they stand below it: its own object, if none is named
    int SpriteMaxCount = 16;            // that are made at the start
    std::vector<std::string> SpriteNames;
    std::string SpriteNamePrefix;
    host::Vec2 SpritePivot{0.5f, 0.5f};

    void BeginUpdate();
    UISprite& RenderSprite(int key, host::Vec2 at, host::Vec2 size, int sprIdx, int depth);
    // Goes through all pictures by itself. It needs two at least, else it throws std::logic_error.
    UISprite& RenderSpriteAutoAnim(int key, host::Vec2 at, host::Vec2 size, float fps, int depth);
    void EndUpdate();
    int SpriteRenderCount() const { return Pool.Count(); }
    // The place of a picture in its texture, with its edges moved by so many units, y up; empty if it is not there.
    host::Rect CalcSpriteUV(int sprIdx, const host::Rect& offset) const;

    struct SpriteCache {
        UISprite* sprite;
        int key = 0, sprIdx = 0;
        float deltaTime = 0;
        bool use = false;  // in this frame
    };
    SpriteCache& GetSpriteCache(int key);  // shows it in this frame, as it was last

    void Created() override;
    static void Fields(auto& f) {
        using T = UISpriteSet;
        Component::Fields(f), f("Atlas", &T::Atlas), f("ObjectBase", &T::ObjectBase, true);
        f("SpriteMaxCount", &T::SpriteMaxCount), f("SpriteNames", &T::SpriteNames);
        f("SpriteNamePrefix", &T::SpriteNamePrefix), f("SpritePivot", &T::SpritePivot);
    }

protected:
    virtual void OnMakePool();  // fills it for the start
    CachedPool<SpriteCache> Pool;

private:
    UISprite& Place(SpriteCache& cache, host::Vec2 at, host::Vec2 size, int depth);
};

}
