/*
 * Converts between window pixels and the reference units of layouts, and derives the margins of
 * web pages from that. The calculations use the window size stored by Init, so Init must run
 * before them and again after the window changes.
 */
#include "shared_ui/web/screen_ex.h"

#include "engine_ext/widgets/effect/bezel.h"
#include "host/device/device.h"

#include <fmt/format.h>

namespace velmorine {

using host::Vec2;

void ScreenEx::Init() { real_ = host::Device::frameSize; }
Vec2 ScreenEx::Real() { return real_; }
Vec2 ScreenEx::Manual() { return host::kReferenceSize; }
bool ScreenEx::IsAddHorizontal() { return real_.x / Manual().x > real_.y / Manual().y; }
// Takes the smaller of the two ratios, so the reference area fits into the window. With a
// reference of 1000x500 and a window of 2400x1000, the ratios are 2.4 and 2: the result is 2, and
// Unreal returns 1200x500.
float ScreenEx::Ratio() { return IsAddHorizontal() ? real_.y / Manual().y : real_.x / Manual().x; }
Vec2 ScreenEx::Unreal() {
    return IsAddHorizontal() ? Vec2{real_.x / Ratio(), Manual().y} : Vec2{Manual().x, real_.y / Ratio()};
}
std::string ScreenEx::ToString() {
    const Vec2 unreal = Unreal(), manual = Manual();
    return fmt::format("[ScreenEx] real : {}x{}, unreal : {}x{}, ratio : {}\nmanual : {}x{}, xRatio : {}, yRatio : {}",
                       real_.x, real_.y, unreal.x, unreal.y, Ratio(), manual.x, manual.y, real_.x / manual.x,
                       real_.y / manual.y);
}

PageMargins BasicMargins() {
    constexpr float titleBarHeight = 64;
    // The left inset is used on both sides, which keeps the page centred.
    const int sideMargin = int(host::Device::SafeArea().min.x);
    return {.left = sideMargin, .top = int(titleBarHeight * ScreenEx::Ratio()), .right = sideMargin};
}

PageMargins NoticeMargins(float widthRatio, float heightRatio) {
    const Vec2 screenSize{std::floor(ScreenEx::Real().x), std::floor(ScreenEx::Real().y)};
    const float pixelsPerUnit = ScreenEx::Ratio(), aspect = screenSize.x / screenSize.y;
    const Bezel* bezel = Bezel::Instance;
    const auto getBezelSize = [bezel](float (Bezel::*getSize)() const) { return bezel ? (bezel->*getSize)() : 0; };
    const auto getSideMargin = [&](float (Bezel::*getWidth)() const) {  // larger on very wide screens
        // From an aspect of 2.05 upwards, a fixed width replaces that of the bezel. A 2400x1080
        // window has about 2.22 and gets 92 units.
        const float extraWidth = aspect >= 2.15f ? 92 : aspect >= 2.05f ? 72 : getBezelSize(getWidth);
        return int(widthRatio * screenSize.x + extraWidth * pixelsPerUnit);
    };
    // The share of the height is added above and below. With 0.25 of 1000 pixels, a ratio of 1 and
    // no bezel, the margins are 320 at the top and 312 at the bottom.
    const float verticalMargin = std::floor(heightRatio * screenSize.y);
    return {.left = getSideMargin(&Bezel::GetLeftWidth),
            .top = int(70 * pixelsPerUnit + verticalMargin + getBezelSize(&Bezel::GetTopHeight) * pixelsPerUnit),
            .right = getSideMargin(&Bezel::GetRightWidth),
            .bottom = int(62 * pixelsPerUnit + verticalMargin + getBezelSize(&Bezel::GetBottomHeight) * pixelsPerUnit)};
}

// Root positions are relative to the window's centre, with y pointing up. In a 1000x600 window,
// corners at (100, 50) and (900, 500) give 100 for left, top and right, and 50 for bottom.
PageMargins GetScreenPosition(const host::Placement& area, float scale) {
    const Vec2 screenSize = ScreenEx::Real(), screenCenter = screenSize * 0.5f;
    const Vec2 bottomLeft = area.localToRoot(area.rect.min) * scale + screenCenter;
    const Vec2 topRight = area.localToRoot(area.rect.max) * scale + screenCenter;
    return {int(bottomLeft.x), int(screenSize.y - topRight.y), int(screenSize.x - topRight.x), int(bottomLeft.y)};
}

}
