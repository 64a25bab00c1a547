#pragma once
#include "widgets/image/sprite.h"

namespace velmorine {

// A flip-book animation. `Current`, which animation clips can change, selects one of the images whose names start with
// `FramePrefix`.
class UISpriteFrame : public host::Component {
public:
    std::string FramePrefix;
    float Current = 0;
    bool IsAutoResize = false;  // resizes the sprite to fit each image
    Ref<UISprite> sprite;       // defaults to the sprite on the same object

    void RebuildSpriteList();

    UISpriteFrame() { order = 10; }  // runs after animation clips
    void OnStarted() override { RebuildSpriteList(); }
    void LateUpdate() override;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("FramePrefix", &UISpriteFrame::FramePrefix),
            visit("Current", &UISpriteFrame::Current);
        visit("IsAutoResize", &UISpriteFrame::IsAutoResize), visit("sprite", &UISpriteFrame::sprite, true);
    }

private:
    std::vector<std::string> frameNames_;
    int shownFrame_ = -1;
};

}
