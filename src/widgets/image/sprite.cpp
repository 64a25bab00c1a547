#include "widgets/image/sprite.h"

#include "foundation/log.h"

namespace velmorine {

using host::Rect, host::Vec2;

UIAtlas::Sprite* UISprite::sprite() {
    const int replacements = UIAtlas::replacements();
    if (spriteName == shownName_ && atlas == shownAtlas_ && replacements == replacements_) return sprite_;
    UIAtlas& from = UIAtlas::Of(atlas);
    sprite_ = from.GetSprite(spriteName);
    if (!sprite_) {
        if (!spriteName.empty()) Log("atlas \"{}\": no picture \"{}\"", atlas, spriteName);
        sprite_ = from.First();
        if (sprite_) spriteName = sprite_->name;
    }
    shownName_ = spriteName, shownAtlas_ = atlas, replacements_ = replacements;
    return sprite_;
}

void UISprite::SetSprite(UIAtlas::Sprite* sprite) {
    sprite_ = sprite;
    shownName_ = spriteName = sprite ? sprite->name : "";
    shownAtlas_ = atlas, replacements_ = UIAtlas::replacements();
}

Vec2 UISprite::NativeSize() { return sprite() ? sprite_->picture.size : size(); }

void UISprite::OnFill(const host::Place& place, const host::Paint& paint) {
    if (!sprite()) return;
    const host::Sprite& picture = sprite_->picture;
    place.Quad(place.rect, picture, picture.uv, color, paint);
}

// Where the rectangle is smaller than both borders, the picture stands out on the side away from the pivot.
void UISlicedSprite::OnFill(const host::Place& place, const host::Paint& paint) {
    if (!sprite()) return;
    const host::Sprite& picture = sprite()->picture;
    if (picture.border <= 0) return UISprite::OnFill(place, paint);
    const float edge = picture.border;
    Rect rect = place.rect;
    const Vec2 pivot = object().box.pivot, size{std::max(rect.size().x, 2 * edge), std::max(rect.size().y, 2 * edge)};
    pivot.x == 1 ? rect.min.x = rect.max.x - size.x : rect.max.x = rect.min.x + size.x;
    pivot.y == 0 ? rect.max.y = rect.min.y + size.y : rect.min.y = rect.max.y - size.y;
    const Rect& uv = picture.uv;
    const Vec2 cut = uv.size() * Vec2{edge / picture.size.x, edge / picture.size.y};
    const Vec2 at[] = {rect.min, rect.min + Vec2{edge, edge}, rect.max - Vec2{edge, edge}, rect.max};
    const Vec2 of[] = {uv.min, uv.min + cut, uv.max - cut, uv.max};
    for (int x = 0; x < 3; ++x)
        for (int y = 0; y < 3; ++y)
            if (fillCenter || x != 1 || y != 1)
                place.Quad({{at[x].x, at[y].y}, {at[x + 1].x, at[y + 1].y}}, picture,
                           {{of[x].x, of[y].y}, {of[x + 1].x, of[y + 1].y}}, color, paint);
}

}
