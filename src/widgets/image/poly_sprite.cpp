#include "widgets/image/poly_sprite.h"

namespace velmorine {

using host::Vec2;

void UIPolySprite::SetRect() {
    const Vec2 half = size() * 0.5f;
    LT = {-half.x, half.y}, LB = half * -1, RT = half, RB = {half.x, -half.y};
}

// In strips, since two triangles alone would break the picture along the line between them where the sides are not of
// one length.
void UIPolySprite::OnFill(const host::Place& place, const host::Paint& paint) {
    constexpr int kStrips = 16;
    if (!sprite()) return;
    const host::Sprite& picture = sprite()->picture;
    const Vec2 middle = place.rect.center();
    host::Vec3 points[kStrips * 4];
    Vec2 uvs[kStrips * 4];
    for (int i = 0; i < kStrips * 4; ++i) {
        const float down = (i / 4 + (i % 4 == 1 || i % 4 == 2)) / float(kStrips);
        const bool right = i % 4 < 2;
        const Vec2 top = right ? RT : LT, bottom = right ? RB : LB, at = middle + top + (bottom - top) * down;
        points[i] = {at.x, at.y, 0};
        uvs[i] = {right ? picture.uv.max.x : picture.uv.min.x, picture.uv.max.y - picture.uv.size().y * down};
    }
    static constexpr host::Color32 white[kStrips * 4];
    host::Color tint = color;
    tint.a *= place.alpha;
    place.canvas.batcher.Add(place.toScreen, {points, uvs, white, {}}, picture, tint, place.clip, paint);
}

}
