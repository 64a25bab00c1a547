/*
 * Places an image on four free corners by interpolating positions and texture coordinates down the
 * left and right sides. SetRect() and SetUV() reset the corners, and Fill() turns them into
 * strips.
 */
#include "widgets/image/poly_sprite.h"

namespace velmorine {

using host::Rect, host::Vec2;

void UIPolySprite::SetRect() {
    const Vec2 halfSize = size() * 0.5f;
    LT = {-halfSize.x, halfSize.y}, LB = halfSize * -1, RT = halfSize, RB = {halfSize.x, -halfSize.y};
    SetUV();
}

void UIPolySprite::SetUV() { LTUV = {0, 1}, LBUV = {0, 0}, RTUV = {1, 1}, RBUV = {1, 0}; }

static Vec2 PointAt(const Rect& rect, Vec2 fraction) {  // std::lerp returns the exact edges for 0 and 1
    return {std::lerp(rect.min.x, rect.max.x, fraction.x), std::lerp(rect.min.y, rect.max.y, fraction.y)};
}

// Draws the image in strips. If opposite sides differ in length, an image drawn as only two triangles would have a kink
// along the diagonal.
void UIPolySprite::Fill(const UIAtlas::Sprite& sprite, const host::DrawContext& context, const host::Paint& paint) {
    constexpr int stripCount = 16;
    const host::Sprite& picture = sprite.picture;
    const Vec2 center = ImageRect(context.rect).center(), unitSize = sprite.UnitSizeInUV();
    // Converts the offsets from units to texture coordinates. Left corners take the x of the
    // minimum and right ones that of the maximum; lower and upper corners do the same with y.
    const Vec2 minOffset = (OuterOffset.min + Padding.min) * unitSize,
               maxOffset = (OuterOffset.max + Padding.max) * unitSize;
    const Vec2 leftTopUv = PointAt(picture.uv, LTUV) + Vec2{minOffset.x, maxOffset.y};
    const Vec2 leftBottomUv = PointAt(picture.uv, LBUV) + minOffset;
    const Vec2 rightTopUv = PointAt(picture.uv, RTUV) + maxOffset;
    const Vec2 rightBottomUv = PointAt(picture.uv, RBUV) + Vec2{maxOffset.x, minOffset.y};
    host::Vec3 points[stripCount * 4];
    Vec2 uvs[stripCount * 4];
    for (int i = 0; i < stripCount * 4; ++i) {
        // Each strip lists its corners as top right, bottom right, bottom left, top left. For i =
        // 6, that is the lower left corner of strip 1, with fraction (1 + 1) / 16 = 0.125. Strip 2
        // starts at the same fraction, so there is no gap.
        const float fraction = (i / 4 + (i % 4 == 1 || i % 4 == 2)) / float(stripCount);
        const bool isRight = i % 4 < 2;
        const Vec2 top = isRight ? RT : LT, bottom = isRight ? RB : LB, pos = center + top + (bottom - top) * fraction;
        const Vec2 topUv = isRight ? rightTopUv : leftTopUv, bottomUv = isRight ? rightBottomUv : leftBottomUv;
        points[i] = {pos.x, pos.y, 0}, uvs[i] = topUv + (bottomUv - topUv) * fraction;
    }
    static constexpr host::Color32 white[stripCount * 4];
    host::Color tint = color;
    tint.a *= context.alpha;
    context.canvas.batcher.DrawMesh(context.toScreen, {points, uvs, white, {}}, picture, tint, context.clip, paint);
}

}
