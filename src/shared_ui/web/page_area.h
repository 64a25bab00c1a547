#pragma once
#include "host/canvas/touchable.h"

namespace velmorine {

// Where the game draws a page of the web, and hands on what the player does there. The mouse is a mouse in the page
// too; a finger scrolls and taps.
class PageArea : public host::Touchable {
public:
    void Update() override;
    void Draw(host::Place& place) override;

    void OnDown(const host::Pointer& pointer) override { TellOfMouse("down", pointer); }
    void OnHold(const host::Pointer& pointer) override { TellOfMouse("move", pointer); }
    void OnUp(const host::Pointer& pointer) override { TellOfMouse("up", pointer); }
    void OnClick(const host::Pointer& pointer) override;
    bool TakesDrags(host::Vec2) const override { return true; }
    void OnGrab() override { speed_ = rest_ = {}; }
    void OnDrag(const host::Pointer& pointer) override;
    void OnEndDrag(const host::Pointer&) override { isDragged_ = false; }
    void LateUpdate() override;
    bool TakesWheel() const override { return true; }
    void OnWheel(float steps) override;
    void OnType(const host::Input& input) override;
    static void Fields(auto& f) { Touchable::Fields(f); }

private:
    void Tell(const char* what, host::Vec2 at, host::Vec2 way = {});  // which counts down the page
    void TellOfMouse(const char* what, const host::Pointer& pointer);
    void Scroll(host::Vec2 way);  // pixels, as a finger moves

    host::Rect area_;             // whole pixels of the window
    host::Vec2 at_;               // where it is scrolled
    host::Vec2 rest_;             // less than a pixel, which waits for more
    host::Vec2 dragged_, speed_;  // pixels since the last frame; a second
    bool isDragged_ = false, isComposing_ = false;
};

}
