#pragma once
#include "widgets/image/dynamic_sprite.h"
#include "widgets/ui_cache.h"

namespace velmorine {

// A bar of which the left part shows, unstretched. Its picture may go through frames, something may stand at its end,
// and something may lie over it.
class UIFrameAnimationGauge : public host::Component {
public:
    Ref<UIDynamicSprite> Sprite;  // its pivot is on the left
    UICache Tail;                 // shows at the end while the bar is neither empty nor full
    std::string FramePrefex;
    std::vector<std::string> FrameNames;  // at least one
    float FrameSec = 1 / 60.f;
    bool IsAutoWidth = true;  // WidthFull is that of the first picture
    float WidthFull = 100;    // at the value 1
    Ref<UIDynamicSprite> Decoration;
    float DecorationPaddingStart = 0, DecorationPaddingLast = 0;  // that it is longer, and longer still when full

    float Value() const { return value_; }
    void SetValue(float value);  // 0 to 1
    float Width() const { return value_ * WidthFull; }
    void SetWidth(float width) { SetValue(width / WidthFull); }

    void Play(int startIdx);
    void Stop();
    void Animate();  // by its owner, in each frame
    void SetFrame(int idx, bool force);
    bool IsPlaying() const { return isPlaying_; }

    void Created() override;
    static void Fields(auto& f) {
        using T = UIFrameAnimationGauge;
        Component::Fields(f), f("Sprite", &T::Sprite), f("Tail", &T::Tail, true), f("FramePrefex", &T::FramePrefex);
        f("FrameNames", &T::FrameNames), f("FrameSec", &T::FrameSec), f("IsAutoWidth", &T::IsAutoWidth);
        f("WidthFull", &T::WidthFull), f("Decoration", &T::Decoration, true);
        f("DecorationPaddingStart", &T::DecorationPaddingStart);
        f("DecorationPaddingLast", &T::DecorationPaddingLast);
    }

private:
    void UpdateGauge();

    std::vector<UIAtlas::Sprite*> frames_;
    int current_ = 0;
    float value_ = 1, passed_ = 0;
    bool isPlaying_ = false;
};

}
