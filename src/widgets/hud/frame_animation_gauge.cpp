/*
 * Shows a value from 0 to 1 as the visible width of a sprite whose image can cycle through frames.
 * SetValue() and SetFrame() both end in UpdateGauge(), which derives the widths and the position
 * of Tail from the value. OnCreated() has to run first, since it loads the frames and measures the
 * full width.
 */
#include "widgets/hud/frame_animation_gauge.h"

#include "foundation/log.h"
#include "host/time/clock.h"

namespace velmorine {

static void SetVisibleWidth(UIDynamicSprite& sprite, float width) {
    sprite.OffsetRect.width = width;
    sprite.object().box.size.x = width;
}

void UIFrameAnimationGauge::OnCreated() {
    if (!Sprite) return;
    for (auto& name : FrameNames) {
        auto* frame = UIAtlas::FromFolder(Sprite->atlas).GetSprite(FramePrefex + name);
        if (!frame) {
            Log("error:{}{}", FramePrefex, name);
            // The frames before the missing one are kept and still play.
            break;
        }
        frames_.push_back(frame);
    }
    if (!frames_.empty()) Sprite->SetSprite(frames_[0]);
    for (UIDynamicSprite* sprite : {static_cast<UIDynamicSprite*>(Sprite), static_cast<UIDynamicSprite*>(Decoration)})
        if (sprite) sprite->ResetUV(), sprite->IsAdvanced = true;
    // Must come before UpdateGauge(), which overwrites the measured width.
    if (IsAutoWidth) WidthFull = Sprite->OffsetRect.width;
    UpdateGauge();
}

void UIFrameAnimationGauge::SetValue(float value) {
    value_ = value > 0 ? std::min(value, 1.f) : 0;  // also turns NaN into 0
    UpdateGauge();
}

void UIFrameAnimationGauge::UpdateGauge() {
    if (!Sprite) return;
    const float width = Width();
    SetVisibleWidth(*Sprite, width);
    if (Tail) {
        // With a value of 0.25 and a full width of 200, Tail sits 50 to the right of the sprite's
        // position.
        Tail.gameObject->box.pos.x = Sprite->object().box.pos.x + width;
        Tail.SetActive(value_ > 0 && value_ < 1);
    }
    if (!Decoration) return;
    SetVisibleWidth(*Decoration, DecorationPaddingStart + width + (value_ == 1 ? DecorationPaddingLast : 0));
    if (Decoration->object().isSelfActive() != (value_ > 0)) Decoration->object().SetActive(value_ > 0);
}

void UIFrameAnimationGauge::Animate() {
    if (!isPlaying_ || frames_.size() < 2) return;
    elapsedTime_ += host::Clock::delta;
    if (elapsedTime_ < FrameSec) return;
    // Drops the excess time, so a long delay advances the animation by one frame at most.
    elapsedTime_ = 0;
    SetFrame(currentFrame_ + 1 < int(frames_.size()) ? currentFrame_ + 1 : 0);
}

void UIFrameAnimationGauge::SetFrame(int index, bool force) {
    // The cast turns a negative index into a huge one, so this check rejects it too.
    if (size_t(index) >= frames_.size() || (index == currentFrame_ && !force)) return;
    currentFrame_ = index;
    IsNameChange ? void(Sprite->spriteName = frames_[index]->name) : Sprite->SetSprite(frames_[index]);
    Sprite->ResetUV();
    UpdateGauge();
}

}
