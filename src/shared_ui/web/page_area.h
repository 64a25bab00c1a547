#pragma once
#include "host/canvas/touchable.h"

namespace velmorine {

// Draws a web page inside the game and forwards the player's input to it. The left mouse button works as in a browser;
// touches scroll and tap.
class PageArea : public host::Touchable {
public:
    void Update() override;
    void Draw(host::DrawContext& context) override;

    void OnDown(const host::Pointer& pointer) override { SendMouseEvent("down", pointer); }
    void OnHold(const host::Pointer& pointer) override { SendMouseEvent("move", pointer); }
    void OnUp(const host::Pointer& pointer) override { SendMouseEvent("up", pointer); }
    void OnClick(const host::Pointer& pointer) override;
    bool AcceptsDrag(host::Vec2) const override { return true; }
    void OnGrab() override { velocity_ = partialPixels_ = {}; }
    void OnDrag(const host::Pointer& pointer) override;
    void OnEndDrag(const host::Pointer&) override { isDragged_ = false; }
    void LateUpdate() override;
    bool AcceptsWheel() const override { return true; }
    void OnWheel(float steps) override;
    void OnType(const host::Input& input) override;
    static void VisitFields(auto& visit) { Touchable::VisitFields(visit); }

private:
    // A positive `scroll.y` scrolls down.
    void SendEvent(const char* type, host::Vec2 position, host::Vec2 scroll = {});
    void SendMouseEvent(const char* type, const host::Pointer& pointer);
    void Scroll(host::Vec2 distance);  // in pixels, in the direction of the finger

    host::Rect area_;                     // in window pixels, rounded to whole numbers
    host::Vec2 scrollPosition_;           // where the drag started, or where the mouse wheel was turned
    host::Vec2 partialPixels_;            // fractions of a pixel left over from scrolling
    host::Vec2 dragDistance_, velocity_;  // pixels since the last frame; pixels per second
    bool isDragged_ = false, isComposing_ = false;
};

}
