/*
 * Shows a selectable area of an image. OffsetRect holds this area in units, as position and size,
 * and is converted to texture coordinates for drawing. Unless IsAdvanced is set, measuring and
 * drawing reset it to the whole image. The animation component keeps its own OffsetRect and copies
 * changes to the sprite.
 */
#include "widgets/image/dynamic_sprite.h"

#include "widgets/math.h"

namespace velmorine {

using host::Rect, host::Vec2;

void UIDynamicSprite::ResetUV() {
    const Vec2 imageSize = sprite() ? sprite()->picture.size : Vec2{};
    OffsetRect = {0, 0, imageSize.x, imageSize.y};
}

Rect UIDynamicSprite::ToUV(const Rect& area) {
    if (!sprite()) return {};
    const Vec2 uvMin = sprite()->picture.uv.min, unitSize = sprite()->UnitSizeInUV();
    // If the image starts at 0.25 and a unit is 1/256, 32 units give 0.375. Areas beyond the image
    // aren't clamped.
    return {uvMin + area.min * unitSize, uvMin + area.max * unitSize};
}

Rect UIDynamicSprite::RenderingRect() const {
    const auto& [x, y, width, height] = OffsetRect;
    // Padding is added to both corners, so a negative min and a positive max enlarge the area.
    return {Vec2{x, y} + Padding.min, Vec2{x + width, y + height} + Padding.max};
}

Rect UIDynamicSprite::RenderingUV() { return ToUV(RenderingRect()); }

Rect UIDynamicSprite::UV() {
    const auto& [x, y, width, height] = OffsetRect;
    return ToUV({{x, y}, {x + width, y + height}});
}

void UIDynamicSprite::SetUV(const Rect& uv) {
    const Vec2 unitSize = sprite() ? sprite()->UnitSizeInUV() : Vec2{};
    const auto& texture = sprite() ? sprite()->picture.texture : nullptr;
    // Without a unit size, the division below would fail, so OffsetRect stays as it is.
    if (!texture || unitSize == Vec2{}) return;
    const float width = texture->width(), height = texture->height();
    // Rounds to whole texture pixels before converting back to units.
    const Rect roundedUv =
        WidgetMath::ConvertToTexCoords(WidgetMath::ConvertToPixels(uv, width, height, /*round=*/true), width, height);
    const Vec2 unitsPerUv{1 / unitSize.x, 1 / unitSize.y};
    const Vec2 pos = (roundedUv.min - sprite()->picture.uv.min) * unitsPerUv, size = roundedUv.size() * unitsPerUv;
    OffsetRect = {pos.x, pos.y, size.x, size.y};
}

Vec2 UIDynamicSprite::NativeSize() {
    if (!IsAdvanced) ResetUV();
    return Vec2{OffsetRect.width, OffsetRect.height} * PixelSize();
}

void UIDynamicSprite::Fill(const UIAtlas::Sprite& sprite, const host::DrawContext& context, const host::Paint& paint) {
    if (!IsAdvanced) ResetUV();
    const host::Sprite& picture = sprite.picture;
    if (picture.size.x > 0 && picture.size.y > 0)
        context.DrawQuad(ImageRect(context.rect), picture, RenderingUV(), color, paint);
}

void UIDynamicSpriteUVAnimation::ResetUV() {
    if (!sprite) sprite = object().Get<UIDynamicSprite>();
    if (sprite) OffsetRect = sprite->OffsetRect;
}

void UIDynamicSpriteUVAnimation::LateUpdate() {
    if (!sprite) sprite = object().Get<UIDynamicSprite>();
    // Copies only new values, so the sprite's area can be set elsewhere while this one stands
    // still.
    if (sprite && OffsetRect != lastOffsetRect_) sprite->OffsetRect = lastOffsetRect_ = OffsetRect;
}

}
