#pragma once
#include "host/canvas/listeners.h"
#include "widgets/input/camera.h"
#include "widgets/widget.h"

namespace velmorine {

// A scroll bar for a value from 0 to 1. The player can press and drag the bar and the thumb if they have a UICollider.
class UIScrollBar : public host::Component {
public:
    enum Direction { Horizontal, Vertical };
    Ref<UIWidget> background, foreground;  // the bar and the thumb
    bool inverted = false;
    host::Listeners<UIScrollBar&> onChange, onEnd;  // `onEnd` is called when the player releases the bar or thumb

    float scrollValue() const { return mScroll_; }
    void SetScrollValue(float value) { SetAndNotify(mScroll_, value); }
    float barSize() const { return mSize_; }  // assumed thumb size as a fraction of the bar; doesn't resize the thumb
    void SetBarSize(float value) { SetAndNotify(mSize_, value); }
    float alpha() const;
    void SetAlpha(float alpha);  // 0.001 or less hides both widgets
    Direction direction() const { return mDir_; }
    void SetDirection(Direction direction);  // also swaps the bar's width and height if necessary

    void ForceUpdate();                     // moves the thumb now instead of in LateUpdate()
    void CenterOnPos(host::Vec2 localPos);  // scrolls to a position on the bar, in local units
    void Reposition(host::Vec2 screenPos);  // scrolls to a position on the bar, in window pixels

    void OnStarted() override;
    void LateUpdate() override { ForceUpdate(); }
    static void VisitFields(auto& visit) {
        using Self = UIScrollBar;
        Component::VisitFields(visit), visit("background", &Self::background, true),
            visit("foreground", &Self::foreground, true);
        visit("direction", &Self::mDir_), visit("inverted", &Self::inverted), visit("scrollValue", &Self::mScroll_);
        visit("barSize", &Self::mSize_);
    }

private:
    void SetAndNotify(float& field, float value);
    void ListenToTouches(UIWidget* widget, bool isThumb);
    float mScroll_ = 0, mSize_ = 1;
    Direction mDir_ = Horizontal;
    host::Vec2 mScreenPos_;  // centre of the thumb when it was pressed, in window pixels
};

}
