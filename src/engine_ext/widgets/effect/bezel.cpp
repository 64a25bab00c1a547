/*
 * Sizes and places the border images around the game area, then chooses between them and the
 * decorations. CheckBezelImage() runs both steps: it stores the flag and the window size, and
 * Update() calls it again with the stored flag once the frame size differs. UpdateScreenSize()
 * switches the images' objects on or off by the `use` flags, whereas SetBezelImage() only changes
 * `enabled` on the images, so neither step overwrites the other's setting.
 */
#include "engine_ext/widgets/effect/bezel.h"

#include "engine_ext/screen.h"
#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

using host::Vec2;

static constexpr float kHiddenWidth = 10;  // part of each image that isn't counted as visible, in reference units

void Bezel::OnCreated() {
    Instance = this;
    CheckBezelImage(true);
}

void Bezel::Update() {
    if (windowSize_ != host::Device::frameSize) CheckBezelImage(isEnableBezel_);
}

void Bezel::CheckBezelImage(bool isEnableBezel) {
    isEnableBezel_ = isEnableBezel;
    windowSize_ = host::Device::frameSize;
    UpdateScreenSize();
    SetBezelImage();
}

void Bezel::UpdateScreenSize() {
    const auto& [lowerLeft, upperRight] = screenSize;
    const Vec2 size = screenSize.size(), center = screenSize.center();
    // The smaller ratio lets the whole area fit, so only one axis can have free space. For an area
    // of 1280 × 720 in a 1600 × 720 window, the scale is 1, the margin is (160, 0) and the
    // thickness below becomes (164, 10).
    const float scale = std::min(windowSize_.x / size.x, windowSize_.y / size.y);
    // Free space between the game and the window's edges, on each side.
    const Vec2 margin = (windowSize_ * (1 / scale) - size) * 0.5f;
    const Vec2 thickness{std::floor(std::max(margin.x + 4, kHiddenWidth)),
                         std::floor(std::max(margin.y + 4, kHiddenWidth))};
    const Vec2 length = size + Vec2{4, 4};
    const auto placeImage = [&](host::Image* image, Vec2 size, Vec2 alignment, Vec2 position, bool isUsed) {
        if (!image) return;
        UIExtension::SetSize(&image->object(), size);
        UIExtension::SetPositionOf(alignment, &image->object(), position);
        image->object().SetActive(isUsed);
    };
    placeImage(left, {thickness.x, length.y}, {1, 0.5f}, {lowerLeft.x, center.y}, useLeft);
    placeImage(right, {thickness.x, length.y}, {0, 0.5f}, {upperRight.x, center.y}, useRight);
    placeImage(top, {length.x, thickness.y}, {0.5f, 0}, {center.x, upperRight.y}, useTop);
    placeImage(bottom, {length.x, thickness.y}, {0.5f, 1}, {center.x, lowerLeft.y}, useBottom);
}

void Bezel::SetBezelImage() {
    const bool isDecorated = !isEnableBezel_ && ScreenHelper::IsEnableResolution();
    for (host::Image* image : {left, top, right, bottom})
        if (image) image->enabled = !isDecorated;
    const auto ratio = ScreenHelper::GetScreenRatio();
    const auto updateDecoration = [&](host::SceneObject* decoration, bool matchesRatio) {
        if (decoration) decoration->SetActive(isDecorated && matchesRatio);
    };
    updateDecoration(ratio3v2, ratio == ScreenHelper::ratio_3v2),
        updateDecoration(ratio4v3, ratio == ScreenHelper::ratio_4v3);
    updateDecoration(ratio16v10, ratio == ScreenHelper::ratio_16v10);
    updateDecoration(ratio_horizontal_over, ratio > ScreenHelper::ratio_16v9);
}

float Bezel::VisibleThickness(const host::Image* image, float Vec2::* axis) {
    // Tests the object and not `enabled`, so an image that SetBezelImage() has hidden still
    // reports its width.
    if (!image || !image->object().isActive()) return 0;
    return std::max(UIExtension::GetSize(&image->object()).*axis - kHiddenWidth, 0.f);
}

}
