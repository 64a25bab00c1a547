#pragma once
#include "widgets/image/atlas.h"
#include "widgets/widget.h"

namespace velmorine {

// Shows one picture of an atlas.
class UISprite : public UIWidget {
public:
    std::string atlas;       // its folder of art; empty for the pictures in none
    std::string spriteName;  // where a folder has none of that name, its first one shows
    host::Rect OuterOffset;  // units by which the edges of the part that shows move, y up

    UIAtlas::Sprite* sprite();                // null if the atlas has none at all
    void SetSprite(UIAtlas::Sprite* sprite);  // until `atlas` or `spriteName` changes; null: the one that they name
    // Widths of what is not stretched, in units: `min` on the left and below, `max` on the right and above.
    virtual host::Rect border() { return {}; }

    host::Vec2 NativeSize() override;
    void MakePixelPerfect() override;  // nothing without a picture
    host::Rect Trimmed() override;
    void OnFill(const host::Place& place, const host::Paint& paint) final;
    static void Fields(auto& f) {
        UIWidget::Fields(f), f("atlas", &UISprite::atlas), f("spriteName", &UISprite::spriteName);
        f("OuterOffset", &UISprite::OuterOffset);
    }

protected:
    virtual void Fill(const UIAtlas::Sprite& sprite, const host::Place& place, const host::Paint& paint);
    float PixelSize() const { return UIAtlas::Of(atlas).pixelSize(); }

private:
    std::string shownAtlas_, shownName_;  // what sprite_ was found by
    UIAtlas::Sprite* sprite_ = nullptr;
    int replacements_ = 0;
};

// The same with the border of the picture unstretched. It knows neither a trimmed picture nor an OuterOffset.
class UISlicedSprite : public UISprite {
public:
    bool fillCenter = true;
    bool ignoreParentScale = false;  // else the border is as wide as ever, however the objects above are scaled

    host::Rect border() override;
    void MakePixelPerfect() override;  // the even size next to the one it has, and a whole place
    host::Rect Trimmed() override { return {}; }
    static void Fields(auto& f) {
        UISprite::Fields(f), f("fillCenter", &UISlicedSprite::fillCenter);
        f("ignoreParentScale", &UISlicedSprite::ignoreParentScale);
    }

protected:
    void Fill(const UIAtlas::Sprite& sprite, const host::Place& place, const host::Paint& paint) override;
};

namespace WidgetTools {

int NextDepth(const host::SceneObject& object);  // above all widgets that are active on and below it

// A new child of 100 x 100 units with a widget above those that are there.
template <class T> T& AddWidget(host::SceneObject& object, std::string name) {
    auto child = std::make_unique<host::SceneObject>();
    child->name = std::move(name), child->layer = object.layer, child->box.size = {100, 100};
    T& widget = child->Add<T>();
    widget.depth = NextDepth(object);
    object.Adopt(std::move(child));
    return widget;
}

// The same with a picture: a UISlicedSprite for one that has a border.
UISprite& AddSprite(host::SceneObject& object, const std::string& atlas, const std::string& spriteName);

}

}
