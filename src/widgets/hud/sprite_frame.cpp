/*
 * Shows the image selected by the whole part of Current, so 2.9 still means frame 2.
 */
#include "widgets/hud/sprite_frame.h"

namespace velmorine {

void UISpriteFrame::RebuildSpriteList() {
    if (!sprite) sprite = object().Get<UISprite>();
    if (!sprite) return;
    frameNames_ = UIAtlas::FromFolder(sprite->atlas).GetListOfFrames(FramePrefix);
    // Makes LateUpdate() apply the frame again, since the list behind the index may have changed.
    shownFrame_ = -1;
    LateUpdate();
}

void UISpriteFrame::LateUpdate() {
    const int frame = Current;
    if (!sprite || frame == shownFrame_) return;
    shownFrame_ = frame;
    if (size_t(frame) >= frameNames_.size()) return;
    sprite->spriteName = frameNames_[frame];
    if (IsAutoResize) sprite->MakePixelPerfect();
}

}
