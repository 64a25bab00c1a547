#pragma once
#include "widgets/image/sprite.h"

namespace velmorine {

// A flip-book: a number, which a clip may move, picks one of the pictures whose names begin alike.
class UISpriteFrame : public host::Component {
public:
    std::string FramePrefix;
    float Current = 0;
    bool IsAutoResize = false;  // to the size of each picture
    Ref<UISprite> sprite;       // that of its own object, if none is named

    void RebuildSpriteList();

    UISpriteFrame() { order = 10; }  // after what animates it
    void Started() override { RebuildSpriteList(); }
    void LateUpdate() override;
    static void Fields(auto& f) {
        Component::Fields(f), f("FramePrefix", &UISpriteFrame::FramePrefix), f("Current", &UISpriteFrame::Current);
        f("IsAutoResize", &UISpriteFrame::IsAutoResize), f("sprite", &UISpriteFrame::sprite, true);
    }

private:
    std::vector<std::string> frames_;
    int last_ = -1;
};

}
