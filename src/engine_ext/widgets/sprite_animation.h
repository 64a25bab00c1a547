#pragma once
#include "engine_ext/widgets/sprites_component.h"

namespace velmorine {

// Shows images from the SpritesComponent on the same object. Animation clips can change `currentIndex`.
class SpriteAnimation : public ManagedComponent {
public:
    Ref<host::Graphic> target;
    std::vector<Ref<host::Graphic>> followers;  // graphics that show the same image as `target`
    float currentIndex = 0;
    bool isCircular = false;  // continues with the first image after the last one, instead of stopping there
    bool isAutoNativeSize = false;

    int CurrentIndex() const { return int(currentIndex); }
    void SetCurrentIndex(int index);  // if the index changes, also updates the image immediately
    int CurrentSpriteIndex() const;   // index of the image to show; -1 without a SpritesComponent

    void LateUpdate() override;
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("target", &SpriteAnimation::target);
        visit("followers", &SpriteAnimation::followers);
        visit("currentIndex", &SpriteAnimation::currentIndex), visit("isCircular", &SpriteAnimation::isCircular);
        visit("isAutoNativeSize", &SpriteAnimation::isAutoNativeSize);
    }

private:
    SpritesComponent* Sprites() const { return object().Get<SpritesComponent>(); }
    void ShowSpriteOn(host::Graphic* graphic, const SpriteCache& spriteCache) const;
    int prevIndex_ = -1;
};

}
