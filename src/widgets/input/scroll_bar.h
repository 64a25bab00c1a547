#pragma once
#include "host/canvas/listeners.h"
#include "widgets/input/camera.h"
#include "widgets/widget.h"

namespace velmorine {

// Shows and sets a value from 0 to 1 by the place of its thumb. Both widgets lie in its object; those that have a
// UICollider can be pressed.
class UIScrollBar : public host::Component {
public:
    enum Direction { Horizontal, Vertical };
    Ref<UIWidget> background, foreground;  // the bar and the thumb
    bool inverted = false;
    host::Listeners<UIScrollBar&> onChange, onEnd;  // `onEnd`: the player has let go

    float scrollValue() const { return mScroll_; }
    void SetScrollValue(float value) { Change(mScroll_, value); }
    float barSize() const { return mSize_; }  // the thumb's part of the bar
    void SetBarSize(float value) { Change(mSize_, value); }
    float alpha() const;
    void SetAlpha(float alpha);  // as good as 0 hides both
    Direction direction() const { return mDir_; }
    void SetDirection(Direction direction);  // turns the bar, too

    void ForceUpdate();                     // places the thumb now; else it happens once a frame
    void CenterOnPos(host::Vec2 localPos);  // in its own units
    void Reposition(host::Vec2 screenPos);  // pixels of the window

    void Started() override;
    void LateUpdate() override { ForceUpdate(); }
    static void Fields(auto& f) {
        using T = UIScrollBar;
        Component::Fields(f), f("background", &T::background, true), f("foreground", &T::foreground, true);
        f("direction", &T::mDir_), f("inverted", &T::inverted), f("scrollValue", &T::mScroll_);
        f("barSize", &T::mSize_);
    }

private:
    void Change(float& field, float value);
    void Listen(UIWidget* widget, bool isThumb);
    float mScroll_ = 0, mSize_ = 1;
    Direction mDir_ = Horizontal;
    host::Vec2 mScreenPos_;  // of the middle of the thumb, when it was pressed
};

}
