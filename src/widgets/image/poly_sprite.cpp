#include "widgets/image/poly_sprite.h"

namespace velmorine {

using host::Rect, host::Vec2;

void UIPolySprite::SetRect() {
    const Vec2 half = size() * 0.5f;
    LT = {-half.x, half.y}, LB = half * -1, RT = half, RB = {half.x, -half.y};
    SetUV();
}

void UIPolySprite::SetUV() { LTUV = {0, 1}, LBUV = {0, 0}, RTUV = {1, 1}, RBUV = {1, 0}; }

static Vec2 Between(const Rect& rect, Vec2 part) {  // std::lerp returns the exact edges for 0 and 1
    return {std::lerp(rect.min.x, rect.max.x, part.x), std::lerp(rect.min.y, rect.max.y, part.y)};
}

// Draws horizontal strips: with only two triangles, the image would have a kink along their shared diagonal if opposite
// sides differ in length.
void UIPolySprite::Fill(const UIAtlas::Sprite& sprite, const host::Place& place, const host::Paint& paint) {
    constexpr int kStrips = 16;
    const host::Sprite& picture = sprite.picture;
    const Vec2 middle = ShownIn(place.rect).center(), unit = sprite.Unit();
    const Vec2 low = (OuterOffset.min + Padding.min) * unit, high = (OuterOffset.max + Padding.max) * unit;
    const Vec2 leftTop = Between(picture.uv, LTUV) + Vec2{low.x, high.y}, leftBottom = Between(picture.uv, LBUV) + low;
    const Vec2 rightTop = Between(picture.uv, RTUV) + high,
               rightBottom = Between(picture.uv, RBUV) + Vec2{high.x, low.y};
    host::Vec3 points[kStrips * 4];
    Vec2 uvs[kStrips * 4];
    for (int i = 0; i < kStrips * 4; ++i) {
        const float down = (i / 4 + (i % 4 == 1 || i % 4 == 2)) / float(kStrips);
        const bool right = i % 4 < 2;
        const Vec2 top = right ? RT : LT, bottom = right ? RB : LB, at = middle + top + (bottom - top) * down;
        const Vec2 from = right ? rightTop : leftTop, to = right ? rightBottom : leftBottom;
        points[i] = {at.x, at.y, 0}, uvs[i] = from + (to - from) * down;
    }
    static constexpr host::Color32 white[kStrips * 4];
    host::Color tint = color;
    tint.a *= place.alpha;
    place.canvas.batcher.Add(place.toScreen, {points, uvs, white, {}}, picture, tint, place.clip, paint);
}

}
