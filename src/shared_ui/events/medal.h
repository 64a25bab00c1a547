#pragma once
#include "engine_ext/widgets/sprites_component.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"

namespace velmorine {

// Shows a medal for the top ranks, and a number for all others.
inline void ShowMedal(host::Image* medal, const SpritesComponent& medals, host::Text& number, int rank) {
    const SpriteCache* sprite = medals.GetSpriteCache(rank - 1);
    medal->object().SetActive(sprite), number.object().SetActive(!sprite);
    UIExtension::SetSprite(medal, sprite);
}

}
