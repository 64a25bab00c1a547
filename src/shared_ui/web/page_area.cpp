#include "shared_ui/web/page_area.h"

#include "host/device/device.h"
#include "host/services/web_view.h"

#include <fmt/format.h>

#include <utility>

namespace velmorine {

using host::Key, host::Pointer, host::Rect, host::Vec2;

static host::WebView& ShownPage() { return *host::Service<host::WebView>(); }
static Vec2 Whole(Vec2 at) { return {std::round(at.x), std::round(at.y)}; }

void PageArea::Update() { host::Canvas::Get().Select(&object()); }  // so that nothing below the page receives keys

void PageArea::Draw(host::DrawContext& context) {
    Touchable::Draw(context);
    const Rect onScreen = context.ScreenRect();
    area_ = {Whole(onScreen.min), Whole(onScreen.max)};
    const auto picture = ShownPage().Picture(area_, context.canvas.scale);
    if (!picture) return;
    // Drawn without scaling, which would blur text. While the window is being resized, the image can still have the old
    // size.
    const Vec2 corner{area_.min.x, area_.max.y};
    const Vec2 size{float(picture->width()), float(picture->height())};
    host::DrawContext pixels = context;
    pixels.toScreen = {}, pixels.clip = context.clip.Intersect(area_);
    pixels.DrawQuad({{corner.x, corner.y - size.y}, {corner.x + size.x, corner.y}}, picture, {{0, 1}, {1, 0}}, {});
}

void PageArea::Tell(const char* what, Vec2 at, Vec2 way) {
    ShownPage().Tell(fmt::format("{} {} {} {} {}", what, at.x - area_.min.x, area_.max.y - at.y, way.x, way.y));
}

void PageArea::TellOfMouse(const char* what, const Pointer& pointer) {
    if (pointer.finger == 0) Tell(what, pointer.at);
}

void PageArea::OnClick(const Pointer& pointer) {
    if (pointer.finger != 0) Tell("down", pointer.at), Tell("up", pointer.at);
}

void PageArea::Scroll(Vec2 way) {
    rest_ = rest_ + way;
    const Vec2 whole{std::trunc(rest_.x), std::trunc(rest_.y)};
    rest_ = rest_ - whole;
    if (whole != Vec2{}) Tell("scroll", at_, {-whole.x, whole.y});
}

void PageArea::OnDrag(const Pointer& pointer) {
    if (pointer.finger == 0) return;
    isDragged_ = true, at_ = pointer.start;
    dragged_ = dragged_ + pointer.step;
    Scroll(pointer.step);
}

void PageArea::LateUpdate() {  // continues scrolling after a swipe, like the game's lists
    constexpr float left = 0.135f, slowest = 5;
    const float seconds = float(host::Clock::realDelta);
    if (seconds <= 0) return;
    if (isDragged_) {
        speed_ = speed_ + (dragged_ * (1 / seconds) - speed_) * std::min(1.f, seconds * 12);
        dragged_ = {};
    } else if (speed_ != Vec2{}) {
        Scroll(speed_ * seconds);
        speed_ = std::hypot(speed_.x, speed_.y) < slowest ? Vec2{} : speed_ * std::pow(left, seconds);
    }
}

void PageArea::OnWheel(float steps) {
    constexpr float step = 60;  // reference units; the same as in the game's lists
    at_ = host::Input::now.wheelAt, speed_ = rest_ = {};
    Scroll({0, -steps * step * host::Canvas::Get().scale});
}

void PageArea::OnType(const host::Input& input) {
    static constexpr std::pair<Key, const char*> keys[] = {
        {Key::Backspace, "BackSpace"}, {Key::Tab, "Tab"},        {Key::Return, "Return"},
        {Key::Delete, "Delete"},       {Key::Home, "Home"},      {Key::End, "End"},
        {Key::Left, "Left"},           {Key::Right, "Right"},    {Key::Up, "Up"},
        {Key::Down, "Down"},           {Key::PageUp, "Page_Up"}, {Key::PageDown, "Page_Down"}};
    static constexpr std::pair<Key, const char*> controls[] = {
        {Key::A, "a"}, {Key::C, "c"}, {Key::X, "x"}, {Key::Z, "z"}};
    const bool wasComposing = std::exchange(isComposing_, !input.composing.empty());
    if (!input.typed.empty()) ShownPage().Tell("type " + input.typed);
    if (isComposing_ || (wasComposing && input.typed.empty())) ShownPage().Tell("compose " + input.composing);
    if (isComposing_ || wasComposing) return;  // the input method handles the keys
    const bool control = input.Held(Key::LeftControl) || input.Held(Key::RightControl);
    const bool shift = input.Held(Key::LeftShift) || input.Held(Key::RightShift);
    for (const Key stroke : input.strokes) {
        if (control && stroke == Key::V) ShownPage().Tell("type " + host::Device::Clipboard());
        if (stroke == Key::Space && input.typed.empty()) ShownPage().Tell(fmt::format("key space {:d} 0", shift));
        for (auto& [key, name] : keys)
            if (key == stroke) ShownPage().Tell(fmt::format("key {} {:d} {:d}", name, shift, control));
        for (auto& [key, name] : controls)
            if (key == stroke && control) ShownPage().Tell(fmt::format("key {} {:d} 1", name, shift));
    }
}

}
