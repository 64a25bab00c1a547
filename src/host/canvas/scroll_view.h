#pragma once
#include "host/canvas/slider.h"

namespace velmorine::host {

// Moves something larger than itself behind its rectangle, by drags, the wheel, momentum or code.
class Scroller : public Touchable {
public:
    bool horizontal = false, vertical = true;  // the ways in which it can be dragged
    bool elastic = true;                       // may be pulled a little over its ends; else they are hard
    bool inertia = true;                       // goes on after a drag
    float deceleration = 0.135f;               // what is left of the speed after a second
    float wheelStep = 60;
    Ref<Scrollbar> scrollbar, horizontalScrollbar;
    std::function<void()> scroll;  // the layout's
    Listeners<Vec2> scrolled;      // each time that it has moved, with the normalised position
    Vec2 velocity;                 // reference units a second

    // Where the content's upper left corner stands, from that of this rectangle: x falls and y grows as it is scrolled.
    Vec2 position() const { return position_; }
    // Every move passes here, whatever its cause.
    virtual void SetContentAnchoredPosition(Vec2 position);

    // From 0,0 = lower left to 1,1 = upper right.
    Vec2 normalizedPosition() const;
    void SetNormalizedPosition(Vec2 position);

    virtual Vec2 ContentSize() const = 0;
    Vec2 ViewSize() const;
    bool held() const { return held_; }  // by a finger
    void Stop() { velocity = {}; }

    void Started() override;
    void Draw(Place& place) override;  // what lies outside its rectangle is neither seen nor touched
    void LateUpdate() override;
    bool TakesDrags(Vec2 way) const override;
    void OnGrab() override { held_ = true, velocity = {}; }
    void OnLetGo() override { held_ = false; }
    void OnBeginDrag(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnEndDrag(const Pointer& pointer) override;
    bool TakesWheel() const override { return horizontal || vertical; }
    void OnWheel(float steps) override;
    static void Fields(auto& f) {
        Touchable::Fields(f), f("horizontal", &Scroller::horizontal), f("vertical", &Scroller::vertical);
        f("elastic", &Scroller::elastic), f("inertia", &Scroller::inertia);
        f("deceleration", &Scroller::deceleration), f("wheelStep", &Scroller::wheelStep);
        f("scrollbar", &Scroller::scrollbar, true), f("horizontalScrollbar", &Scroller::horizontalScrollbar, true);
        f("scroll", &Scroller::scroll);
    }

protected:
    virtual Vec2 Overshoot(Vec2 position) const;  // how far that lies outside its ends
    void Shift(Vec2 by) { position_ = position_ + by, pulled_ = pulled_ + by, before_ = before_ + by; }
    Vec2 position_;

private:
    bool held_ = false, dragged_ = false, moving_ = false;
    float pixelsPerUnit_ = 1;
    Vec2 pulled_, before_;
};

// Scrolls the object "content" below it.
class ScrollView : public Scroller {
public:
    Ref<SceneObject> content;  // what it measures can be scrolled through
    void SetContentAnchoredPosition(Vec2 position) override;
    Vec2 ContentSize() const override;
    void Draw(Place& place) override;
    static void Fields(auto& f) { Scroller::Fields(f), f("content", &ScrollView::content); }
};

}
