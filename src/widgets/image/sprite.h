#pragma once
#include "widgets/image/atlas.h"
#include "widgets/widget.h"

namespace velmorine {

class UISprite : public UIWidget {
public:
    std::string atlas;       // art folder name; empty for images outside any folder
    std::string spriteName;  // if not found, the folder's first image is shown
    host::Rect OuterOffset;  // moves the edges of the visible part, in units, y up

    UIAtlas::Sprite* sprite();  // null if neither this sprite nor a substitute exists
    // Shows `sprite` until `atlas`, `spriteName` or an atlas replacement changes. Also sets `spriteName` to match. If
    // `sprite` is null, looks up `spriteName` in `atlas` again.
    void SetSprite(UIAtlas::Sprite* sprite);
    // Widths of the unstretched border, in units. `min` holds left and bottom, `max` right and top.
    virtual host::Rect border() { return {}; }

    host::Vec2 NativeSize() override;
    void MakePixelPerfect() override;  // does nothing without an image
    host::Rect TrimmedMargins() override;
    void OnFill(const host::DrawContext& context, const host::Paint& paint) final;
    static void VisitFields(auto& visit) {
        UIWidget::VisitFields(visit), visit("atlas", &UISprite::atlas), visit("spriteName", &UISprite::spriteName);
        visit("OuterOffset", &UISprite::OuterOffset);
    }

protected:
    virtual void Fill(const UIAtlas::Sprite& sprite, const host::DrawContext& context, const host::Paint& paint);
    float PixelSize() const { return UIAtlas::FromFolder(atlas).pixelSize(); }

private:
    std::string shownAtlas_, shownName_;  // values of `atlas` and `spriteName` when `sprite_` was set
    UIAtlas::Sprite* sprite_ = nullptr;
    int replacementVersion_ = 0;
};

// A UISprite whose border isn't stretched (a nine-slice). Trimmed margins and OuterOffset don't affect how it is drawn.
class UISlicedSprite : public UISprite {
public:
    bool fillCenter = true;
    bool ignoreParentScale = false;  // if false, the border keeps its width even if parents below the panel are scaled

    host::Rect border() override;
    void MakePixelPerfect() override;  // rounds the size to even numbers and the position to whole units
    host::Rect TrimmedMargins() override { return {}; }
    static void VisitFields(auto& visit) {
        UISprite::VisitFields(visit), visit("fillCenter", &UISlicedSprite::fillCenter);
        visit("ignoreParentScale", &UISlicedSprite::ignoreParentScale);
    }

protected:
    void Fill(const UIAtlas::Sprite& sprite, const host::DrawContext& context, const host::Paint& paint) override;
};

namespace WidgetTools {

int NextDepth(const host::SceneObject& object);  // one above the highest depth of active widgets on and below `object`

// Adds a child of 100 × 100 units with a widget whose depth is NextDepth(object).
template <class T> T& AddWidget(host::SceneObject& object, std::string name) {
    auto child = std::make_unique<host::SceneObject>();
    child->name = std::move(name), child->layer = object.layer, child->box.size = {100, 100};
    T& widget = child->Add<T>();
    widget.depth = NextDepth(object);
    object.AddChild(std::move(child));
    return widget;
}

// Adds a child that shows an image: a UISlicedSprite if the image has a border, otherwise a UISprite.
UISprite& AddSprite(host::SceneObject& object, const std::string& atlas, const std::string& spriteName);

}

}
