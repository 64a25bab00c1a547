/*
 * Connects pool entries to the images and clips they show. An entry reaches its pool through
 * Owner(), takes a sprite from the SpritesComponent on the pool's object and assigns it to the
 * Image on its own object. Clips, by contrast, come from an AnimationClips on the entry's own
 * object. Both indices start at -1, and a setter that finds its component missing leaves the index
 * unchanged, so the same call can still take effect later.
 */
#pragma once
#include "engine_ext/animation.h"
#include "engine_ext/pool.h"
#include "engine_ext/widgets/motion/animation_clips.h"
#include "engine_ext/widgets/sprites_component.h"

namespace velmorine {

class GraphicCache : public PoolCache {
public:
    host::Graphic* Graphic() const { return object().Get<host::Graphic>(); }
};

class GraphicPool : public Pool {
public:
    // Gives null if the entry has another type, so callers have to check the result.
    GraphicCache* operator[](int index) const { return dynamic_cast<GraphicCache*>(Pool::operator[](index)); }
    auto begin() const { return EntryIterator<GraphicPool>{this}; }
    using Pool::ShowCache;
    GraphicCache* ShowCache(int index, host::Vec2 pos) {  // returns null if there is no such entry
        auto* entry = dynamic_cast<GraphicCache*>(Pool::ShowCache(index));
        if (entry) entry->object().box.pos = pos;
        return entry;
    }
};

// A pool whose entries show images from the pool's SpritesComponent.
class ImagePool : public GraphicPool {
public:
    SpritesComponent* Sprites() const { return object().Get<SpritesComponent>(); }
    std::string ToString() const override;
};
class AnimatedImagePool : public ImagePool {};

// A pool entry that shows one of the pool's images, selected by index.
class ImageCache : public GraphicCache {
public:
    SpritesComponent* SharedSprites() const {
        const auto* pool = dynamic_cast<ImagePool*>(Owner());
        return pool ? pool->Sprites() : nullptr;
    }
    int SpriteIndex() const { return spriteIndex_; }
    void SetSpriteIndex(int index) {
        const SpritesComponent* sprites = SharedSprites();
        if (!sprites || index == spriteIndex_) return;
        spriteIndex_ = index;
        if (auto* image = object().Get<host::Image>()) image->SetSprite(sprites->GetSprite(index));
    }
    std::string ToString() const override;

private:
    int spriteIndex_ = -1;
};

// An ImageCache that can also play clips, using the AnimationClips on the same object.
class AnimatedImageCache : public ImageCache {
public:
    AnimationClips* Anims() const { return object().Get<AnimationClips>(); }
    int AnimationIndex() const { return animIndex_; }
    void SetAnimationIndex(int index) {
        if (!Anims() || index == animIndex_) return;
        // Stored before SetClip() checks the range, so AnimationIndex() returns the requested
        // index even if there is no such clip.
        animIndex_ = index;
        Anims()->SetClip(index);
    }
    // IsValid() has to come first, because Anims() and Ani() can both be null.
    bool Play() const { return AnimationClips::IsValid(Anims()) && Anims()->Ani()->isPlaying(); }
    void SetPlay(bool play) {
        if (!AnimationClips::IsValid(Anims())) return;
        if (play) EngineExtension::ForcePlay(Anims()->Ani(), /*rewind=*/true);
        else EngineExtension::ForceStop(Anims()->Ani(), /*rewind=*/false);
    }
    std::string ToString() const override;

private:
    int animIndex_ = -1;
};

}
