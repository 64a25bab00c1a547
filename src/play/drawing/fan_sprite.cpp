#include "play/drawing/fan_sprite.h"

#include "play/drawing/ingame_renderer.h"

namespace velmorine {

void FanSprite::UpdateCorners() {
    const auto* renderer = object().GetInParents<IngameRenderer>();
    if (!renderer) return;
    const Perspective2dSettings& road = renderer->Field.Lanes;
    const float firstX = road.BottomCenPos[0].x, laneWidth = road.BottomCenPos[1].x - firstX;
    const auto cornerAt = [&](float side, float depthFraction) {
        const float bottomX = firstX + (lane + side * lanes / 2) * laneWidth;
        return host::Vec2{bottomX * depthFraction, road.Top + (road.Bottom - road.Top) * depthFraction};
    };
    LT = cornerAt(-1, from), RT = cornerAt(1, from), LB = cornerAt(-1, to), RB = cornerAt(1, to);
}

}
