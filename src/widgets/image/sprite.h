#pragma once
#include "widgets/image/atlas.h"
#include "widgets/widget.h"

namespace velmorine {

// Shows one picture of an atlas.
class UISprite : public UIWidget {
public:
    std::string atlas;       // its folder of art; empty for the pictures in none
    std::string spriteName;  // where a folder has none of that name, its first one shows

    UIAtlas::Sprite* sprite();  // null if the atlas has none at all
    void SetSprite(UIAtlas::Sprite* sprite);

    host::Vec2 NativeSize() override;
    void OnFill(const host::Place& place, const host::Paint& paint) override;
    static void Fields(auto& f) {
        UIWidget::Fields(f), f("atlas", &UISprite::atlas), f("spriteName", &UISprite::spriteName);
    }

private:
    std::string shownAtlas_, shownName_;  // what sprite_ was found by
    UIAtlas::Sprite* sprite_ = nullptr;
    int replacements_ = 0;
};

// The same with the border of the picture unstretched.
class UISlicedSprite : public UISprite {
public:
    bool fillCenter = true;
    void OnFill(const host::Place& place, const host::Paint& paint) override;
    static void Fields(auto& f) { UISprite::Fields(f), f("fillCenter", &UISlicedSprite::fillCenter); }
};

}
