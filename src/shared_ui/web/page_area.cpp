/*
 * Displays the picture that the host's web view renders and sends input back to it as short text
 * messages. Draw stores the page's area, which SendEvent needs to convert window positions into
 * page positions. Drags, momentum and the mouse wheel all pass through Scroll, while LateUpdate
 * measures the drag speed and keeps the page moving after release.
 */
#include "shared_ui/web/page_area.h"

#include "host/device/device.h"
#include "host/services/web_view.h"

#include <fmt/format.h>

#include <utility>

namespace velmorine {

using host::Key, host::Pointer, host::Rect, host::Vec2;

static host::WebView& ActivePageViewer() { return *host::Service<host::WebView>(); }
static Vec2 RoundToPixel(Vec2 position) { return {std::round(position.x), std::round(position.y)}; }

void PageArea::Update() { host::Canvas::Get().Select(&object()); }  // keyboard input is for the page, not the UI below

void PageArea::Draw(host::DrawContext& context) {
    Touchable::Draw(context);
    const Rect screenArea = context.ScreenRect();
    area_ = {RoundToPixel(screenArea.min), RoundToPixel(screenArea.max)};
    const auto picture = ActivePageViewer().RequestPicture(area_, context.canvas.scale);
    if (!picture) return;
    // Draws the image unscaled, because scaling would blur text. While the window is being resized, the image may still
    // have the old size.
    const Vec2 topLeft{area_.min.x, area_.max.y};
    const Vec2 size{float(picture->width()), float(picture->height())};
    host::DrawContext pixelContext = context;
    // The area is already in window pixels, so the canvas transform must not be applied again. The
    // clip cuts off a picture that is still larger than the area.
    pixelContext.toScreen = {}, pixelContext.clip = context.clip.Intersection(area_);
    pixelContext.DrawQuad({{topLeft.x, topLeft.y - size.y}, {topLeft.x + size.x, topLeft.y}}, picture, {{0, 1}, {1, 0}},
                          {});
}

// Window positions count upwards from the bottom, page positions downwards from the top. With an
// area from (100, 50) to (900, 650), a press at (300, 600) is sent as "down 200 50 0 0".
void PageArea::SendEvent(const char* type, Vec2 position, Vec2 scroll) {
    ActivePageViewer().SendMessage(
        fmt::format("{} {} {} {} {}", type, position.x - area_.min.x, area_.max.y - position.y, scroll.x, scroll.y));
}

void PageArea::SendMouseEvent(const char* type, const Pointer& pointer) {
    // Finger 0 is the mouse. Touches are held back, because a touch may still turn into a drag.
    if (pointer.fingerId == 0) SendEvent(type, pointer.position);
}

void PageArea::OnClick(const Pointer& pointer) {
    // A finished tap is sent as a press and release together. The mouse has already sent both
    // through OnDown and OnUp, so repeating them would click twice.
    if (pointer.fingerId != 0) SendEvent("down", pointer.position), SendEvent("up", pointer.position);
}

// Sends whole pixels and keeps the rest. Two steps of 0.6 send nothing at first, then 1 pixel, and
// leave 0.2.
void PageArea::Scroll(Vec2 distance) {
    partialPixels_ = partialPixels_ + distance;
    const Vec2 wholePixels{std::trunc(partialPixels_.x), std::trunc(partialPixels_.y)};
    partialPixels_ = partialPixels_ - wholePixels;
    // Only x changes its sign: dragging right moves the view left, while dragging up, which is
    // positive here, already means scrolling down.
    if (wholePixels != Vec2{}) SendEvent("scroll", scrollPosition_, {-wholePixels.x, wholePixels.y});
}

void PageArea::OnDrag(const Pointer& pointer) {
    if (pointer.fingerId == 0) return;
    // The position stays at the start of the drag, so the same part of the page keeps scrolling
    // while the finger moves across others.
    isDragged_ = true, scrollPosition_ = pointer.start;
    dragDistance_ = dragDistance_ + pointer.step;
    Scroll(pointer.step);
}

void PageArea::LateUpdate() {  // adds momentum scrolling, as in the game's lists
    constexpr float speedFactorPerSecond = 0.135f, minSpeed = 5;
    const float seconds = float(host::Clock::realDelta);
    if (seconds <= 0) return;
    if (isDragged_) {
        // Smooths the speed. At 60 frames per second the weight is 0.2, so a first step of 10
        // pixels (600 per second) raises the velocity from 0 to 120. A finger that rests before
        // release lowers it again.
        velocity_ = velocity_ + (dragDistance_ * (1 / seconds) - velocity_) * std::min(1.f, seconds * 12);
        dragDistance_ = {};
    } else if (velocity_ != Vec2{}) {
        Scroll(velocity_ * seconds);
        // The exponent makes the slowdown independent of the frame rate: 1000 pixels per second
        // become 135 after one second.
        velocity_ = std::hypot(velocity_.x, velocity_.y) < minSpeed
                        ? Vec2{}
                        : velocity_ * std::pow(speedFactorPerSecond, seconds);
    }
}

void PageArea::OnWheel(float steps) {
    constexpr float stepHeight = 60;  // in reference units; the same as in the game's lists
    scrollPosition_ = host::Input::now.wheelPosition, velocity_ = partialPixels_ = {};
    // Scroll expects the direction of a finger, hence the minus. A step of -1 at scale 1.5 gives
    // 90 pixels and scrolls down.
    Scroll({0, -steps * stepHeight * host::Canvas::Get().scale});
}

void PageArea::OnType(const host::Input& input) {
    // The numbers after the name in a message are Shift and Control, so "key Left 1 0" is
    // Shift+Left.
    static constexpr std::pair<Key, const char*> keyNames[] = {
        {Key::Backspace, "BackSpace"}, {Key::Tab, "Tab"},        {Key::Return, "Return"},
        {Key::Delete, "Delete"},       {Key::Home, "Home"},      {Key::End, "End"},
        {Key::Left, "Left"},           {Key::Right, "Right"},    {Key::Up, "Up"},
        {Key::Down, "Down"},           {Key::PageUp, "Page_Up"}, {Key::PageDown, "Page_Down"}};
    static constexpr std::pair<Key, const char*> controlKeyNames[] = {
        {Key::A, "a"}, {Key::C, "c"}, {Key::X, "x"}, {Key::Z, "z"}};
    const bool wasComposing = std::exchange(isComposing_, !input.composition.empty());
    if (!input.typedText.empty()) ActivePageViewer().SendMessage("type " + input.typedText);
    // When a composition ends without text, an empty one is sent so that the page can drop its
    // preview.
    if (isComposing_ || (wasComposing && input.typedText.empty()))
        ActivePageViewer().SendMessage("compose " + input.composition);
    // This includes the event that ends a composition, whose Return key would otherwise also act
    // on the page.
    if (isComposing_ || wasComposing) return;  // the input method handles the keys
    const bool isControlHeld = input.IsHeld(Key::LeftControl) || input.IsHeld(Key::RightControl);
    const bool isShiftHeld = input.IsHeld(Key::LeftShift) || input.IsHeld(Key::RightShift);
    for (const Key pressedKey : input.keystrokes) {
        if (isControlHeld && pressedKey == Key::V) ActivePageViewer().SendMessage("type " + host::Device::Clipboard());
        // A space that arrived as typed text was sent above, and sending the key too would enter
        // it twice.
        if (pressedKey == Key::Space && input.typedText.empty())
            ActivePageViewer().SendMessage(fmt::format("key space {:d} 0", isShiftHeld));
        for (auto& [key, name] : keyNames)
            if (key == pressedKey)
                ActivePageViewer().SendMessage(fmt::format("key {} {:d} {:d}", name, isShiftHeld, isControlHeld));
        for (auto& [key, name] : controlKeyNames)
            if (key == pressedKey && isControlHeld)
                ActivePageViewer().SendMessage(fmt::format("key {} {:d} 1", name, isShiftHeld));
    }
}

}
