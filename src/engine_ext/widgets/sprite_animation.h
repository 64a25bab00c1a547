#pragma once
#include "engine_ext/widgets/sprites_component.h"

namespace velmorine {

// Shows one picture after the other of the SpritesComponent beside it, as a clip moves `currentIndex`.
class SpriteAnimation : public ManagedComponent {
public:
    Ref<host::Graphic> target;
    std::vector<Ref<host::Graphic>> followers;  // show the same
    float currentIndex = 0;
    bool isCircular = false;  // beyond the last comes the first; else the last stays
    bool isAutoNativeSize = false;

    int CurrentIndex() const { return int(currentIndex); }
    void SetCurrentIndex(int index);  // shows at once
    int CurrentSpriteIndex() const;   // of the picture that is to be seen; -1 without a list

    void LateUpdate() override;
    static void Fields(auto& f) {
        ManagedComponent::Fields(f), f("target", &SpriteAnimation::target);
        f("followers", &SpriteAnimation::followers);
        f("currentIndex", &SpriteAnimation::currentIndex), f("isCircular", &SpriteAnimation::isCircular);
        f("isAutoNativeSize", &SpriteAnimation::isAutoNativeSize);
    }

private:
    SpritesComponent* Sprites() const { return object().Get<SpritesComponent>(); }
    void ShowOn(host::Graphic* graphic, const SpriteCache& sprite) const;
    int prevIndex_ = -1;
};

}
