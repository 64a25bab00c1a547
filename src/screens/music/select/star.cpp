#include "screens/music/select/star.h"

namespace velmorine {

void Star::Refresh(int count, bool small, Difficult difficult) {
    const auto& starSprites = *object().Get<SpritesComponent>();
    const size_t metal = size_t(difficult);
    for (int i = 0; i < int(stars.size()); ++i) {
        const bool isOn = i < count;
        stars[i]->SetSprite(starSprites.GetSprite(isOn ? int(metal) + 1 : STAR_OFF));
        if (small) stars[i]->object().box.size = isOn ? starOnSize : starOffSize;
        else stars[i]->SetNativeSize();
        if (size_t(i) >= starEffects.size()) continue;
        starEffects[i]->object().SetActive(isOn);
        if (isOn && metal < starColors.size()) starEffects[i]->color = starColors[metal];
    }
}

}
