#include "widgets/image/sprite.h"

#include "foundation/log.h"
#include "widgets/math.h"

namespace velmorine {

using host::Rect, host::Vec2;

UIAtlas::Sprite* UISprite::sprite() {
    const int replacements = UIAtlas::replacements();
    const bool isKnown = spriteName == shownName_ && atlas == shownAtlas_ && replacements == replacements_;
    if (isKnown && sprite_) return sprite_;  // if nothing was found, search again: the sprite may have been added since
    UIAtlas& from = UIAtlas::Of(atlas);
    sprite_ = spriteName.empty() ? nullptr : from.GetSprite(spriteName);
    if (!sprite_) {
        if (!spriteName.empty() && !isKnown) Log("atlas \"{}\": image \"{}\" not found", atlas, spriteName);
        sprite_ = from.First();
        if (sprite_) spriteName = sprite_->name;
    }
    shownName_ = spriteName, shownAtlas_ = atlas, replacements_ = replacements;
    return sprite_;
}

void UISprite::SetSprite(UIAtlas::Sprite* sprite) {
    sprite_ = sprite;
    if (sprite) spriteName = sprite->name;
    shownName_ = spriteName, shownAtlas_ = atlas, replacements_ = UIAtlas::replacements();
}

Vec2 UISprite::NativeSize() { return sprite() ? (sprite_->picture.size + OuterOffset.size()) * PixelSize() : size(); }

void UISprite::MakePixelPerfect() {
    if (sprite()) UIWidget::MakePixelPerfect();
}

Rect UISprite::Trimmed() {
    const auto* from = sprite();
    if (!from) return {};
    return {{from->paddingLeft, from->paddingBottom}, {from->paddingRight, from->paddingTop}};
}

void UISprite::OnFill(const host::Place& place, const host::Paint& paint) {
    const UIAtlas::Sprite* shown = sprite();
    if (!shown) return;
    if (paint.material || !shown->material) return Fill(*shown, place, paint);
    host::Paint ofAtlas = paint;
    ofAtlas.material = shown->material.get();
    Fill(*shown, place, ofAtlas);
}

void UISprite::Fill(const UIAtlas::Sprite& sprite, const host::Place& place, const host::Paint& paint) {
    place.Quad(ShownIn(place.rect), sprite.picture, sprite.UV(OuterOffset), color, paint);
}

Rect UISlicedSprite::border() {
    if (!sprite()) return {};
    const auto [low, high] = sprite()->Border();
    return {low * PixelSize(), high * PixelSize()};
}

void UISlicedSprite::MakePixelPerfect() {
    Resize(WidgetMath::Round(size() * 0.5f) * 2);
    host::Box& box = object().box;
    box.pos = WidgetMath::Round(box.pos), box.z = std::nearbyint(box.z);
}

// If the rectangle is smaller than its borders together, the image extends beyond it, away from the pivot.
void UISlicedSprite::Fill(const UIAtlas::Sprite& sprite, const host::Place& place, const host::Paint& paint) {
    const Vec2 scale = ignoreParentScale ? object().box.scale : WidgetExtension::LastWidgetScale(*this);
    if (scale.x == 0 || scale.y == 0) return;
    const host::Sprite& picture = sprite.picture;
    const Rect own = sprite.Border(), edges = border();
    if (own.min == Vec2{} && own.max == Vec2{}) return place.Quad(place.rect, picture, picture.uv, color, paint);
    const Vec2 unit{1 / std::abs(scale.x), 1 / std::abs(scale.y)}, low = edges.min * unit, high = edges.max * unit;
    Rect rect = place.rect;
    const Vec2 pivot = object().box.pivot;
    const Vec2 size{std::max(rect.size().x, low.x + high.x), std::max(rect.size().y, low.y + high.y)};
    pivot.x == 1 ? rect.min.x = rect.max.x - size.x : rect.max.x = rect.min.x + size.x;
    pivot.y == 0 ? rect.max.y = rect.min.y + size.y : rect.min.y = rect.max.y - size.y;
    const Rect uv = picture.uv, inner = sprite.UV({own.min, own.max * -1});
    const Vec2 at[] = {rect.min, rect.min + low, rect.max - high, rect.max};
    const Vec2 of[] = {uv.min, inner.min, inner.max, uv.max};
    for (int x = 0; x < 3; ++x)
        for (int y = 0; y < 3; ++y)
            if (fillCenter || x != 1 || y != 1)
                place.Quad({{at[x].x, at[y].y}, {at[x + 1].x, at[y + 1].y}}, picture,
                           {{of[x].x, of[y].y}, {of[x + 1].x, of[y + 1].y}}, color, paint);
}

int WidgetTools::NextDepth(const host::SceneObject& object) {
    std::vector<Ref<UIWidget>> widgets;
    WidgetMath::CollectWidgets(object, false, widgets);
    const auto depthOf = [](const Ref<UIWidget>& widget) { return widget->depth; };
    return widgets.empty() ? 0 : depthOf(std::ranges::max(widgets, {}, depthOf)) + 1;
}

UISprite& WidgetTools::AddSprite(host::SceneObject& object, const std::string& atlas, const std::string& spriteName) {
    const auto* found = spriteName.empty() ? nullptr : UIAtlas::Of(atlas).GetSprite(spriteName);
    const auto [low, high] = found ? found->Border() : Rect{};
    const bool isSliced = low != Vec2{} || high != Vec2{};
    UISprite& sprite =
        isSliced ? AddWidget<UISlicedSprite>(object, "SlicedSprite") : AddWidget<UISprite>(object, "Sprite");
    sprite.atlas = atlas, sprite.spriteName = spriteName;
    return sprite;
}

}
