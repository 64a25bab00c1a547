#include "engine_ext/screen.h"

#include "host/draw/painter.h"
#include "host/draw/window.h"
#include "host/time/clock.h"

#include <cmath>

namespace velmorine {

using host::Device, host::Vec2;

ScreenHelper::ScreenType ScreenHelper::GetScreenRatio() {
    const float ratio = GetAspectRatio(Device::screen);
    constexpr struct {
        float atLeast;
        ScreenType type;
    } types[] = {{0.74f, ratio_4v3},  {0.66f, ratio_3v2},    {0.60f, ratio_16v10}, {0.54f, ratio_16v9},
                 {0.50f, ratio_18v9}, {0.47f, ratio_18_5v9}, {0.44f, ratio_19_5v9}};
    for (auto& [atLeast, type] : types)
        if (ratio >= atLeast) return type;
    return Unkwoun;
}

Vec2 ScreenHelper::CalcResolutionWithAspectRatio(Vec2 reference, float aspectRatio, float matchWidthOrHeight) {
    const float change = aspectRatio * reference.x / reference.y, match = std::clamp(matchWidthOrHeight, 0.f, 1.f);
    return {std::lerp(reference.x, reference.x / change, match), std::lerp(reference.y * change, reference.y, match)};
}

Vec2 EngineExtension::CalcExpandAspectScale(Vec2 size) {
    const float wanted = size.x / size.y, screen = Device::screen.x / Device::screen.y;
    return wanted < screen ? Vec2{screen / wanted, 1} : Vec2{1, wanted / screen};
}

int ScreenReducer::DefaultWidth() { return host::Painter::Get().Size().x; }
int ScreenReducer::DefaultHeight() { return host::Painter::Get().Size().y; }

void ScreenReducer::ResetResolution(int idx) {
    if (idx == -1) host::Window::fineness = {1, 1};
    if (idx < 0 || idx >= Resolutions.Count()) return;
    const ResolutionInfo& wanted = Resolutions[idx];
    const int width = DefaultWidth(), height = DefaultHeight();
    if (wanted.Magnitude() >= width * height) return;
    // Averages the wanted width, and the width that matches the wanted height in the window's aspect ratio.
    const double shape = double(width) / height, change = shape / wanted.AspectRatio();
    const int newWidth = wanted.Width * (change + (1 - change) * 0.5), newHeight = newWidth / shape;
    host::Window::fineness = {float(newWidth) / width, float(newHeight) / height};
}

void SleepTimeoutWrapper::SetNeverSleep() {
    Active = false;
    Device::StayAwake(true);
}

void SleepTimeoutWrapper::SetSystemSetting() {
    if (Device::staysAwake() && !std::exchange(Active, true)) Delay = host::Clock::real;
}

void SleepTimeoutWrapper::UpdateSystemSetting() {
    if (!Active || host::Clock::real - Delay <= 15) return;
    Active = false;
    Device::StayAwake(false);
}

}
