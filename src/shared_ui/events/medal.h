#pragma once
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"

namespace velmorine {

// Shows a medal for the top ranks, and `rankText` for all others.
inline void ShowMedal(host::Image* medalImage, const SpritesComponent& medals, host::Text& rankText, int rank) {
    const SpriteCache* sprite = medals.GetSpriteCache(rank - 1);
    medalImage->object().SetActive(sprite), rankText.object().SetActive(!sprite);
    UIExtension::SetSprite(medalImage, sprite);
}

}
