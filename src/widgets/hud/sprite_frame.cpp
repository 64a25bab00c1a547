#include "widgets/hud/sprite_frame.h"

namespace velmorine {

void UISpriteFrame::RebuildSpriteList() {
    if (!sprite) sprite = object().Get<UISprite>();
    if (!sprite) return;
    frames_ = UIAtlas::FromFolder(sprite->atlas).GetListOfFrames(FramePrefix);
    last_ = -1;
    LateUpdate();
}

void UISpriteFrame::LateUpdate() {
    const int frame = Current;
    if (!sprite || frame == last_) return;
    last_ = frame;
    if (size_t(frame) >= frames_.size()) return;
    sprite->spriteName = frames_[frame];
    if (IsAutoResize) sprite->MakePixelPerfect();
}

}
