#include "widgets/image/dynamic_sprite.h"

namespace velmorine {

using host::Rect, host::Vec2;

void UIDynamicSprite::ResetUV() {
    const Vec2 whole = sprite() ? sprite()->picture.size : Vec2{};
    OffsetRect = {0, 0, whole.x, whole.y};
}

Vec2 UIDynamicSprite::NativeSize() {
    if (!IsAdvanced) ResetUV();
    return {OffsetRect.width, OffsetRect.height};
}

void UIDynamicSprite::OnFill(const host::Place& place, const host::Paint& paint) {
    if (!sprite()) return;
    if (!IsAdvanced) ResetUV();
    const host::Sprite& picture = sprite()->picture;
    if (picture.size.x <= 0 || picture.size.y <= 0) return;
    const Vec2 unit = picture.uv.size() * Vec2{1 / picture.size.x, 1 / picture.size.y};
    const Vec2 from = picture.uv.min + Vec2{OffsetRect.x, OffsetRect.y} * unit;
    place.Quad(place.rect, picture, {from, from + Vec2{OffsetRect.width, OffsetRect.height} * unit}, color, paint);
}

}
