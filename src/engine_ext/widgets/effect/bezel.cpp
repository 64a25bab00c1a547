#include "engine_ext/widgets/effect/bezel.h"

#include "engine_ext/screen.h"
#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

using host::Vec2;

static constexpr float kHidden = 10;  // part of each image's width that doesn't count as visible

void Bezel::Created() {
    Instance = this;
    CheckBezelImage(true);
}

void Bezel::Update() {
    if (window_ != host::Device::screen) CheckBezelImage(isEnableBezel_);
}

void Bezel::CheckBezelImage(bool isEnableBezel) {
    isEnableBezel_ = isEnableBezel;
    window_ = host::Device::screen;
    UpdateScreenSize();
    SetBezelImage();
}

void Bezel::UpdateScreenSize() {
    const auto& [lower, upper] = screenSize;
    const Vec2 size = screenSize.size(), middle = screenSize.center();
    const float scale = std::min(window_.x / size.x, window_.y / size.y);
    const Vec2 beside = (window_ * (1 / scale) - size) * 0.5f;  // free space on each side; x or y is 0
    const Vec2 thick{std::floor(std::max(beside.x + 4, kHidden)), std::floor(std::max(beside.y + 4, kHidden))};
    const Vec2 length = size + Vec2{4, 4};
    const auto place = [&](host::Image* image, Vec2 size, Vec2 point, Vec2 at, bool used) {
        if (!image) return;
        UIExtension::SetSize(&image->object(), size);
        UIExtension::SetPositionOf(point, &image->object(), at);
        image->object().SetActive(used);
    };
    place(left, {thick.x, length.y}, {1, 0.5f}, {lower.x, middle.y}, useLeft);
    place(right, {thick.x, length.y}, {0, 0.5f}, {upper.x, middle.y}, useRight);
    place(top, {length.x, thick.y}, {0.5f, 0}, {middle.x, upper.y}, useTop);
    place(bottom, {length.x, thick.y}, {0.5f, 1}, {middle.x, lower.y}, useBottom);
}

void Bezel::SetBezelImage() {
    const bool decorated = !isEnableBezel_ && ScreenHelper::IsEnableResolution();
    for (host::Image* image : {left, top, right, bottom})
        if (image) image->enabled = !decorated;
    const auto ratio = ScreenHelper::GetScreenRatio();
    const auto show = [&](host::SceneObject* decoration, bool isForIt) {
        if (decoration) decoration->SetActive(decorated && isForIt);
    };
    show(ratio3v2, ratio == ScreenHelper::ratio_3v2), show(ratio4v3, ratio == ScreenHelper::ratio_4v3);
    show(ratio16v10, ratio == ScreenHelper::ratio_16v10);
    show(ratio_horizontal_over, ratio > ScreenHelper::ratio_16v9);
}

float Bezel::Reach(const host::Image* image, float Vec2::* axis) {
    if (!image || !image->object().active()) return 0;
    return std::max(UIExtension::GetSize(&image->object()).*axis - kHidden, 0.f);
}

}
