#pragma once
#include "widgets/image/dynamic_sprite.h"
#include "widgets/ui_cache.h"

namespace velmorine {

// A progress bar that crops its image on the right instead of squeezing it. The image can be animated. Optionally,
// `Tail` marks the end of the bar, and `Decoration` is a second image that grows with it.
class UIFrameAnimationGauge : public host::Component {
public:
    Ref<UIDynamicSprite> Sprite;  // Sprite and Decoration need their pivot on the left
    UICache Tail;                 // marks the end of the bar; hidden while the bar is empty or full
    std::string FramePrefex;
    std::vector<std::string> FrameNames;  // if empty, the sprite keeps its image
    bool IsNameChange = false;            // looks up frames by name in the sprite's current atlas
    float FrameSec = 1 / 60.f;
    bool IsAutoWidth = true;  // sets WidthFull to the width of the initial image
    float WidthFull = 100;    // width at value 1
    Ref<UIDynamicSprite> Decoration;
    // Extra width of Decoration. DecorationPaddingLast is only added at value 1.
    float DecorationPaddingStart = 0, DecorationPaddingLast = 0;

    float Value() const { return value_; }
    void SetValue(float value);  // `value` is clamped to the range from 0 to 1
    float Width() const { return value_ * WidthFull; }
    void SetWidth(float width) { SetValue(width / WidthFull); }

    void Play(int startIdx) { currentFrame_ = startIdx, elapsedTime_ = 0, isPlaying_ = true; }
    void Stop() { isPlaying_ = false; }
    bool IsPlaying() const { return isPlaying_; }
    void Animate();  // advances the animation; call this every frame
    void SetFrame(int idx, bool force = false);

    void OnCreated() override;
    static void VisitFields(auto& visit) {
        using Self = UIFrameAnimationGauge;
        Component::VisitFields(visit), visit("Sprite", &Self::Sprite), visit("Tail", &Self::Tail, true),
            visit("FramePrefex", &Self::FramePrefex);
        visit("FrameNames", &Self::FrameNames), visit("IsNameChange", &Self::IsNameChange);
        visit("FrameSec", &Self::FrameSec), visit("IsAutoWidth", &Self::IsAutoWidth);
        visit("WidthFull", &Self::WidthFull), visit("Decoration", &Self::Decoration, true);
        visit("DecorationPaddingStart", &Self::DecorationPaddingStart);
        visit("DecorationPaddingLast", &Self::DecorationPaddingLast);
    }

private:
    void UpdateGauge();

    std::vector<UIAtlas::Sprite*> frames_;
    int currentFrame_ = 0;
    float value_ = 1, elapsedTime_ = 0;
    bool isPlaying_ = false;
};

}
