/*
 * Finds the atlas image for a widget and draws it as one quad or in up to nine parts. sprite()
 * looks the image up by name and keeps the result, so a changed name or atlas takes effect at the
 * next call. OnFill() gets the image from it, chooses the material and hands both to the virtual
 * Fill(). The last two functions help to add new image widgets to a scene object.
 */
#include "widgets/image/sprite.h"

#include "foundation/log.h"
#include "widgets/math.h"

namespace velmorine {

using host::Rect, host::Vec2;

// A substitute's name overwrites `spriteName`, so later calls find nothing changed and return at
// once. If the atlas has no image at all, the name stays and each call searches again, but the
// message is logged just once for it.
UIAtlas::Sprite* UISprite::sprite() {
    const int version = UIAtlas::replacementVersion();
    const bool isUnchanged = spriteName == shownName_ && atlas == shownAtlas_ && version == replacementVersion_;
    // Searches again if there was no sprite, because one may have been added in the meantime.
    if (isUnchanged && sprite_) return sprite_;
    UIAtlas& sourceAtlas = UIAtlas::FromFolder(atlas);
    sprite_ = spriteName.empty() ? nullptr : sourceAtlas.GetSprite(spriteName);
    if (!sprite_) {
        if (!spriteName.empty() && !isUnchanged) Log("atlas \"{}\": image \"{}\" not found", atlas, spriteName);
        sprite_ = sourceAtlas.First();
        if (sprite_) spriteName = sprite_->name;
    }
    shownName_ = spriteName, shownAtlas_ = atlas, replacementVersion_ = version;
    return sprite_;
}

// Also stores the values that sprite() compares, so its next call returns this image without a
// search. A null image fails that check and forces one.
void UISprite::SetSprite(UIAtlas::Sprite* sprite) {
    sprite_ = sprite;
    if (sprite) spriteName = sprite->name;
    shownName_ = spriteName, shownAtlas_ = atlas, replacementVersion_ = UIAtlas::replacementVersion();
}

// sprite() must run first because it refreshes `sprite_`, which the calculation then reads.
Vec2 UISprite::NativeSize() { return sprite() ? (sprite_->picture.size + OuterOffset.size()) * PixelSize() : size(); }

void UISprite::MakePixelPerfect() {
    if (sprite()) UIWidget::MakePixelPerfect();
}

Rect UISprite::TrimmedMargins() {
    const auto* image = sprite();
    if (!image) return {};
    return {{image->paddingLeft, image->paddingBottom}, {image->paddingRight, image->paddingTop}};
}

void UISprite::OnFill(const host::DrawContext& context, const host::Paint& paint) {
    const UIAtlas::Sprite* image = sprite();
    if (!image) return;
    // A material that is already set in `paint` takes precedence over the atlas image's own.
    if (paint.material || !image->material) return Fill(*image, context, paint);
    host::Paint atlasPaint = paint;
    atlasPaint.material = image->material.get();
    Fill(*image, context, atlasPaint);
}

void UISprite::Fill(const UIAtlas::Sprite& sprite, const host::DrawContext& context, const host::Paint& paint) {
    context.DrawQuad(ImageRect(context.rect), sprite.picture, sprite.UV(OuterOffset), color, paint);
}

Rect UISlicedSprite::border() {
    if (!sprite()) return {};
    const auto [min, max] = sprite()->Border();
    return {min * PixelSize(), max * PixelSize()};
}

void UISlicedSprite::MakePixelPerfect() {
    // Rounds half the size, then doubles it: a width of 103.2 becomes 51.6, then 52, then 104.
    // With a centred pivot, even sizes keep the edges on whole units.
    Resize(WidgetMath::Round(size() * 0.5f) * 2);
    host::Box& box = object().box;
    box.pos = WidgetMath::Round(box.pos), box.z = std::nearbyint(box.z);
}

// The image extends beyond the rectangle if that is smaller than the borders combined.
void UISlicedSprite::Fill(const UIAtlas::Sprite& sprite, const host::DrawContext& context, const host::Paint& paint) {
    const Vec2 scale = ignoreParentScale ? object().box.scale : WidgetExtension::LastWidgetScale(*this);
    // The border is divided by the scale below, which must not be zero.
    if (scale.x == 0 || scale.y == 0) return;
    const host::Sprite& picture = sprite.picture;
    const Rect imageBorder = sprite.Border(), scaledBorder = border();
    if (imageBorder.min == Vec2{} && imageBorder.max == Vec2{})
        return context.DrawQuad(context.rect, picture, picture.uv, color, paint);
    // Cancels the scale that is applied later: a border of 12 units at scale 2 is drawn as 6 and
    // appears as 12.
    const Vec2 inverseScale{1 / std::abs(scale.x), 1 / std::abs(scale.y)};
    const Vec2 lowerLeftBorder = scaledBorder.min * inverseScale, upperRightBorder = scaledBorder.max * inverseScale;
    Rect rect = context.rect;
    const Vec2 pivot = object().box.pivot;
    const Vec2 size{std::max(rect.size().x, lowerLeftBorder.x + upperRightBorder.x),
                    std::max(rect.size().y, lowerLeftBorder.y + upperRightBorder.y)};
    // Growth keeps the edge at the pivot: the right one for pivot.x = 1, the bottom one for
    // pivot.y = 0, otherwise the left and top ones. A width of 20 with borders of 16 + 16 grows to
    // 32.
    pivot.x == 1 ? rect.min.x = rect.max.x - size.x : rect.max.x = rect.min.x + size.x;
    pivot.y == 0 ? rect.max.y = rect.min.y + size.y : rect.min.y = rect.max.y - size.y;
    // The upper right border is negated because positive offsets would move those edges outwards.
    const Rect uv = picture.uv, innerUv = sprite.UV({imageBorder.min, imageBorder.max * -1});
    const Vec2 positions[] = {rect.min, rect.min + lowerLeftBorder, rect.max - upperRightBorder, rect.max};
    const Vec2 texCoords[] = {uv.min, innerUv.min, innerUv.max, uv.max};
    for (int x = 0; x < 3; ++x)
        for (int y = 0; y < 3; ++y)
            if (fillCenter || x != 1 || y != 1)
                context.DrawQuad({{positions[x].x, positions[y].y}, {positions[x + 1].x, positions[y + 1].y}}, picture,
                                 {{texCoords[x].x, texCoords[y].y}, {texCoords[x + 1].x, texCoords[y + 1].y}}, color,
                                 paint);
}

// Depths 3 and 7 give 8; without active widgets the result is 0. AddWidget() calls this before it
// attaches the child, so the new widget doesn't count.
int WidgetTools::NextDepth(const host::SceneObject& object) {
    std::vector<Ref<UIWidget>> widgets;
    WidgetMath::CollectWidgets(object, /*includeInactive=*/false, widgets);
    const auto depthOf = [](const Ref<UIWidget>& widget) { return widget->depth; };
    return widgets.empty() ? 0 : depthOf(std::ranges::max(widgets, {}, depthOf)) + 1;
}

// An unknown name gives a plain UISprite that still stores the name, so the search for a
// substitute is left to sprite().
UISprite& WidgetTools::AddSprite(host::SceneObject& object, const std::string& atlas, const std::string& spriteName) {
    const auto* image = spriteName.empty() ? nullptr : UIAtlas::FromFolder(atlas).GetSprite(spriteName);
    const auto [borderMin, borderMax] = image ? image->Border() : Rect{};
    const bool isSliced = borderMin != Vec2{} || borderMax != Vec2{};
    UISprite& sprite =
        isSliced ? AddWidget<UISlicedSprite>(object, "SlicedSprite") : AddWidget<UISprite>(object, "Sprite");
    sprite.atlas = atlas, sprite.spriteName = spriteName;
    return sprite;
}

}
