/*
 * Computes a FanSprite's corners from the lane geometry of the IngameRenderer above it, so that
 * its sides converge on x = 0 at the vanishing point.
 */
#include "play/drawing/fan_sprite.h"

#include "play/drawing/ingame_renderer.h"

namespace velmorine {

void FanSprite::UpdateCorners() {
    const auto* renderer = object().GetInParents<IngameRenderer>();
    if (!renderer) return;
    const Perspective2dSettings& perspective = renderer->Field.Lanes;
    const float firstLaneX = perspective.BottomCenPos[0].x, laneWidth = perspective.BottomCenPos[1].x - firstLaneX;
    const auto cornerAt = [&](float side, float depthFraction) {
        // With lane 2.5 and lanes 1, the edges lie 2 and 3 lane widths from lane 0's centre.
        const float bottomX = firstLaneX + (lane + side * lanes / 2) * laneWidth;
        return host::Vec2{bottomX * depthFraction,
                          perspective.Top + (perspective.Bottom - perspective.Top) * depthFraction};
    };
    LT = cornerAt(-1, from), RT = cornerAt(1, from), LB = cornerAt(-1, to), RB = cornerAt(1, to);
}

}
