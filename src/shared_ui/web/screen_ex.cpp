#include "shared_ui/web/screen_ex.h"

#include "engine_ext/widgets/effect/bezel.h"
#include "host/device/device.h"

#include <fmt/format.h>

namespace velmorine {

using host::Vec2;

void ScreenEx::Init() { real_ = host::Device::screen; }
Vec2 ScreenEx::Real() { return real_; }
Vec2 ScreenEx::Manual() { return host::kReferenceSize; }
bool ScreenEx::IsAddHorizontal() { return real_.x / Manual().x > real_.y / Manual().y; }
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

PageMargins OrdinaryMargins() {
    constexpr float titleBarHeight = 64;
    const int side = int(host::Device::SafeArea().min.x);
    return {.left = side, .top = int(titleBarHeight * ScreenEx::Ratio()), .right = side};
}

PageMargins NoticeMargins(float widthRatio, float heightRatio) {
    const Vec2 screen{std::floor(ScreenEx::Real().x), std::floor(ScreenEx::Real().y)};
    const float ratio = ScreenEx::Ratio(), aspect = screen.x / screen.y;
    const Bezel* bezel = Bezel::Instance;
    const auto bezelWidth = [bezel](float (Bezel::*getWidth)() const) { return bezel ? (bezel->*getWidth)() : 0; };
    const auto sideMargin = [&](float (Bezel::*getWidth)() const) {  // phones with long screens have rounded corners
        const float extra = aspect >= 2.15f ? 92 : aspect >= 2.05f ? 72 : bezelWidth(getWidth);
        return int(widthRatio * screen.x + extra * ratio);
    };
    const float verticalMargin = std::floor(heightRatio * screen.y);
    return {.left = sideMargin(&Bezel::GetLeftWidth),
            .top = int(70 * ratio + verticalMargin + bezelWidth(&Bezel::GetTopHeight) * ratio),
            .right = sideMargin(&Bezel::GetRightWidth),
            .bottom = int(62 * ratio + verticalMargin + bezelWidth(&Bezel::GetBottomHeight) * ratio)};
}

PageMargins GetScreenPosition(const host::Placement& area, float scale) {
    const Vec2 screen = ScreenEx::Real(), middle = screen * 0.5f;
    const Vec2 bottomLeft = area.toRoot(area.rect.min) * scale + middle;
    const Vec2 topRight = area.toRoot(area.rect.max) * scale + middle;
    return {int(bottomLeft.x), int(screen.y - topRight.y), int(screen.x - topRight.x), int(bottomLeft.y)};
}

}
