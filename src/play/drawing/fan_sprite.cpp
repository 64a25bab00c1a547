#include "play/drawing/fan_sprite.h"

#include "play/drawing/ingame_renderer.h"

namespace velmorine {

void FanSprite::UpdateCorners() {
    const auto* renderer = object().GetInParents<IngameRenderer>();
    if (!renderer) return;
    const Perspective2dSettings& road = renderer->Field.Lanes;
    const float firstX = road.BottomCenPos[0].x, laneWidth = road.BottomCenPos[1].x - firstX;
    const auto corner = [&](float side, float fraction) {
        const float bottomX = firstX + (lane + side * lanes / 2) * laneWidth;
        return host::Vec2{bottomX * fraction, road.Top + (road.Bottom - road.Top) * fraction};
    };
    LT = corner(-1, from), RT = corner(1, from), LB = corner(-1, to), RB = corner(1, to);
}

}
