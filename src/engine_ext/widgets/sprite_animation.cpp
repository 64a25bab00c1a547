/*
 * Picks an image by a fractional index that animation clips can change, and shows it on the target
 * and its followers. LateUpdate does the drawing, and only when the resulting index differs from
 * the last one shown. SetCurrentIndex calls it directly.
 */
#include "engine_ext/widgets/sprite_animation.h"

namespace velmorine {

int SpriteAnimation::CurrentSpriteIndex() const {
    const SpritesComponent* sprites = Sprites();
    if (!sprites) return -1;
    const int count = sprites->SpriteCount();
    // An empty list must be handled here, since the remainder below would divide by zero.
    if (!isCircular || count == 0) return std::clamp(CurrentIndex(), 0, sprites->SpriteLast());
    // A C++ remainder takes the sign of the dividend, so count is added: with 4 images, index -1
    // gives (-1 + 4) % 4 = 3.
    return (CurrentIndex() % count + count) % count;
}

void SpriteAnimation::SetCurrentIndex(int index) {
    const SpritesComponent* sprites = Sprites();
    if (sprites && !isCircular) index = std::clamp(index, 0, sprites->SpriteLast());
    if (sprites && index == CurrentIndex()) return;
    currentIndex = index;
    LateUpdate();
}

void SpriteAnimation::LateUpdate() {
    const int index = CurrentSpriteIndex();
    if (index < 0 || index == prevIndex_) return;
    // Stored before the validity check, so an index without a valid image leaves the old image in
    // place and isn't tried again every frame.
    prevIndex_ = index;
    const SpriteCache* spriteCache = Sprites()->GetSpriteCache(index);
    if (!SpriteCache::IsValid(spriteCache)) return;
    ShowSpriteOn(target, *spriteCache);
    for (host::Graphic* follower : followers) ShowSpriteOn(follower, *spriteCache);
}

void SpriteAnimation::ShowSpriteOn(host::Graphic* graphic, const SpriteCache& spriteCache) const {
    if (!graphic) return;
    UIExtension::SetSprite(graphic, &spriteCache);
    if (isAutoNativeSize) graphic->SetNativeSize();
}

}
