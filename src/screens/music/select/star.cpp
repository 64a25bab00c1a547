/*
 * Lights the first `count` stars of a row in the look of the difficulty.
 */
#include "screens/music/select/star.h"

namespace velmorine {

void Star::Refresh(int count, bool isSmall, Difficult difficult) {
    const auto& starSprites = *object().Get<SpritesComponent>();
    const size_t difficultyIndex = size_t(difficult);
    for (int i = 0; i < int(stars.size()); ++i) {
        const bool isOn = i < count;
        // Image 0 is the unlit star, so difficulty 0 uses image 1 and difficulty 2 uses image 3.
        stars[i]->SetSprite(starSprites.GetSprite(isOn ? int(difficultyIndex) + 1 : STAR_OFF));
        if (isSmall) stars[i]->object().box.size = isOn ? starOnSize : starOffSize;
        else stars[i]->SetNativeSize();
        // `starEffects` may be shorter than `stars`.
        if (size_t(i) >= starEffects.size()) continue;
        starEffects[i]->object().SetActive(isOn);
        if (isOn && difficultyIndex < starColors.size()) starEffects[i]->color = starColors[difficultyIndex];
    }
}

}
