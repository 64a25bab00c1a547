#pragma once
#include "host/canvas/touchable.h"

namespace velmorine {

// Draws a web page in the game, and forwards the player's input to it. The mouse works as in a browser. Fingers scroll
// and tap.
class PageArea : public host::Touchable {
public:
    void Update() override;
    void Draw(host::DrawContext& context) override;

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
    void Tell(const char* what, host::Vec2 at, host::Vec2 way = {});  // positive y of `scroll`: down the page
    void TellOfMouse(const char* what, const host::Pointer& pointer);
    void Scroll(host::Vec2 way);  // in pixels, following a finger

    host::Rect area_;             // in whole pixels of the window
    host::Vec2 at_;               // position of the pointer that scrolls
    host::Vec2 rest_;             // fractions of pixels that haven't been scrolled yet
    host::Vec2 dragged_, speed_;  // pixels since the last frame; pixels per second
    bool isDragged_ = false, isComposing_ = false;
};

}
