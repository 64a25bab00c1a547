#pragma once
#include "host/canvas/slider.h"

namespace velmorine::host {

// Scrolls its content. This is the base class of ScrollView and List.
class Scroller : public Touchable {
public:
    bool horizontal = false, vertical = true;  // directions in which the player can scroll
    // Whether the content can be dragged beyond its ends and then springs back.
    bool elastic = true;
    bool inertia = true;          // whether the content keeps moving after a drag
    float deceleration = 0.135f;  // fraction of the speed that remains after one second
    float wheelStep = 60;
    Ref<Scrollbar> scrollbar, horizontalScrollbar;
    std::function<void()> scrollAction;  // called after each movement; can be set by layouts
    // Called after each movement, with the position from 0,0 (bottom left) to 1,1 (top right).
    Listeners<Vec2> onScrolled;
    Vec2 velocity;  // in reference units per second

    // Position of the content's top left corner relative to that of the view.
    Vec2 position() const { return position_; }
    // Moves the content. Both the player's scrolling and movements by code go through this function.
    virtual void SetContentAnchoredPosition(Vec2 position);

    // Scroll position from 0,0 (bottom left) to 1,1 (top right).
    Vec2 normalizedPosition() const;
    void SetNormalizedPosition(Vec2 position);

    virtual Vec2 ContentSize() const = 0;
    Vec2 ViewSize() const;
    bool isHeld() const { return isHeld_; }  // whether the player is touching the view or anything in it
    void Stop() { velocity = {}; }

    void OnStarted() override;
    void Draw(DrawContext& context) override;  // clips the content to the view
    void LateUpdate() override;
    bool AcceptsDrag(Vec2 movement) const override;
    void OnGrab() override { isHeld_ = true, velocity = {}; }
    void OnGrabEnd() override { isHeld_ = false; }
    void OnBeginDrag(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnEndDrag(const Pointer& pointer) override;
    bool AcceptsWheel() const override { return horizontal || vertical; }
    void OnWheel(float steps) override;
    static void VisitFields(auto& visit) {
        Touchable::VisitFields(visit), visit("horizontal", &Scroller::horizontal),
            visit("vertical", &Scroller::vertical);
        visit("elastic", &Scroller::elastic), visit("inertia", &Scroller::inertia);
        visit("deceleration", &Scroller::deceleration), visit("wheelStep", &Scroller::wheelStep);
        visit("scrollbar", &Scroller::scrollbar, true),
            visit("horizontalScrollbar", &Scroller::horizontalScrollbar, true);
        visit("scroll", &Scroller::scrollAction);
    }

protected:
    virtual Vec2 Overshoot(Vec2 position) const;  // returns how far `position` is beyond the ends of the content
    void ShiftPositions(Vec2 distance) {
        position_ = position_ + distance, dragPosition_ = dragPosition_ + distance,
        lastPosition_ = lastPosition_ + distance;
    }
    Vec2 position_;

private:
    bool isHeld_ = false, isDragged_ = false, isMoving_ = false;
    float pixelsPerUnit_ = 1;
    Vec2 dragPosition_, lastPosition_;
};

class ScrollView : public Scroller {
public:
    Ref<SceneObject> content;  // the object to scroll
    void SetContentAnchoredPosition(Vec2 position) override;
    Vec2 ContentSize() const override;
    void Draw(DrawContext& context) override;
    static void VisitFields(auto& visit) { Scroller::VisitFields(visit), visit("content", &ScrollView::content); }
};

}
