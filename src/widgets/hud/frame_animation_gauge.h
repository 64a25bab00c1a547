#pragma once
#include "widgets/image/dynamic_sprite.h"
#include "widgets/ui_cache.h"

namespace velmorine {

// A bar of which the left part shows, unstretched. Its picture may go through frames; something may stand at its end,
// and something lie over it.
class UIFrameAnimationGauge : public host::Component {
public:
    Ref<UIDynamicSprite> Sprite;  // the bar; its pivot is on the left, as that of the decoration
    UICache Tail;                 // shows at the end, while the bar is neither empty nor full
    std::string FramePrefex;
    std::vector<std::string> FrameNames;  // none: the bar keeps its picture
    bool IsNameChange = false;            // the frames are those that the bar's atlas has under their names by then
    float FrameSec = 1 / 60.f;
    bool IsAutoWidth = true;  // WidthFull is that of the first picture
    float WidthFull = 100;    // at the value 1
    Ref<UIDynamicSprite> Decoration;
    float DecorationPaddingStart = 0, DecorationPaddingLast = 0;  // so much longer it is, and longer still when full

    float Value() const { return value_; }
    void SetValue(float value);  // 0 to 1
    float Width() const { return value_ * WidthFull; }
    void SetWidth(float width) { SetValue(width / WidthFull); }

    void Play(int startIdx) { current_ = startIdx, passed_ = 0, isPlaying_ = true; }
    void Stop() { isPlaying_ = false; }
    bool IsPlaying() const { return isPlaying_; }
    void Animate();  // called by its owner, in each frame
    void SetFrame(int idx, bool force = false);

    void Created() override;
    static void Fields(auto& f) {
        using T = UIFrameAnimationGauge;
        Component::Fields(f), f("Sprite", &T::Sprite), f("Tail", &T::Tail, true), f("FramePrefex", &T::FramePrefex);
        f("FrameNames", &T::FrameNames), f("IsNameChange", &T::IsNameChange), f("FrameSec", &T::FrameSec);
        f("IsAutoWidth", &T::IsAutoWidth);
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
