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
    constexpr float bar = 64;
    const int side = int(host::Device::SafeArea().min.x);
    return {.left = side, .top = int(bar * ScreenEx::Ratio()), .right = side};
}

PageMargins NoticeMargins(float widthRatio, float heightRatio) {
    const Vec2 screen{std::floor(ScreenEx::Real().x), std::floor(ScreenEx::Real().y)};
    const float ratio = ScreenEx::Ratio(), aspect = screen.x / screen.y;
    const Bezel* bezel = Bezel::Instance;
    const auto reach = [bezel](float (Bezel::*of)() const) { return bezel ? (bezel->*of)() : 0; };
    const auto side = [&](float (Bezel::*of)() const) {  // long phones have rounded corners
        const float extra = aspect >= 2.15f ? 92 : aspect >= 2.05f ? 72 : reach(of);
        return int(widthRatio * screen.x + extra * ratio);
    };
    const float edge = std::floor(heightRatio * screen.y);
    return {.left = side(&Bezel::GetLeftWidth),
            .top = int(70 * ratio + edge + reach(&Bezel::GetTopHeight) * ratio),
            .right = side(&Bezel::GetRightWidth),
            .bottom = int(62 * ratio + edge + reach(&Bezel::GetBottomHeight) * ratio)};
}

PageMargins GetScreenPosition(const host::Placement& area, float scale) {
    const Vec2 screen = ScreenEx::Real(), middle = screen * 0.5f;
    const Vec2 from = area.toRoot(area.rect.min) * scale + middle, to = area.toRoot(area.rect.max) * scale + middle;
    return {int(from.x), int(screen.y - to.y), int(screen.x - to.x), int(from.y)};
}

}
