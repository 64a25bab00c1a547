#include "engine_ext/screen.h"

#include "host/draw/painter.h"
#include "host/draw/window.h"
#include "host/time/clock.h"

#include <cmath>

namespace velmorine {

using host::Device, host::Vec2;

ScreenHelper::ScreenType ScreenHelper::GetScreenRatio() {
    const float ratio = GetAspectRatio(Device::frameSize);
    constexpr struct {
        float minRatio;
        ScreenType type;
    } screenTypes[] = {{0.74f, ratio_4v3},  {0.66f, ratio_3v2},    {0.60f, ratio_16v10}, {0.54f, ratio_16v9},
                       {0.50f, ratio_18v9}, {0.47f, ratio_18_5v9}, {0.44f, ratio_19_5v9}};
    for (auto& [minRatio, type] : screenTypes)
        if (ratio >= minRatio) return type;
    return Unkwoun;
}

Vec2 ScreenHelper::CalcResolutionWithAspectRatio(Vec2 referenceResolution, float aspectRatio,
                                                 float matchWidthOrHeight) {
    const float ratioFactor = aspectRatio * referenceResolution.x / referenceResolution.y,
                heightWeight = std::clamp(matchWidthOrHeight, 0.f, 1.f);
    return {std::lerp(referenceResolution.x, referenceResolution.x / ratioFactor, heightWeight),
            std::lerp(referenceResolution.y * ratioFactor, referenceResolution.y, heightWeight)};
}

Vec2 EngineExtension::CalcExpandAspectScale(Vec2 size) {
    const float areaRatio = size.x / size.y, screenRatio = Device::frameSize.x / Device::frameSize.y;
    return areaRatio < screenRatio ? Vec2{screenRatio / areaRatio, 1} : Vec2{1, areaRatio / screenRatio};
}

int ScreenReducer::DefaultWidth() { return host::Painter::Get().WindowSize().x; }
int ScreenReducer::DefaultHeight() { return host::Painter::Get().WindowSize().y; }

void ScreenReducer::ResetResolution(int idx) {
    if (idx == -1) host::Window::resolutionScale = {1, 1};
    if (idx < 0 || idx >= Resolutions.Count()) return;
    const ResolutionInfo& requestedResolution = Resolutions[idx];
    const int defaultWidth = DefaultWidth(), defaultHeight = DefaultHeight();
    if (requestedResolution.Magnitude() >= defaultWidth * defaultHeight) return;
    // Keeps the window's aspect ratio. The new width is the average of the requested width and the width that matches
    // the requested height.
    const double windowRatio = double(defaultWidth) / defaultHeight,
                 ratioFactor = windowRatio / requestedResolution.AspectRatio();
    const int newWidth = requestedResolution.Width * (ratioFactor + (1 - ratioFactor) * 0.5),
              newHeight = newWidth / windowRatio;
    host::Window::resolutionScale = {float(newWidth) / defaultWidth, float(newHeight) / defaultHeight};
}

void SleepTimeoutWrapper::SetNeverSleep() {
    Active = false;
    Device::StayAwake(true);
}

void SleepTimeoutWrapper::SetSystemSetting() {
    if (Device::staysAwake() && !std::exchange(Active, true)) Delay = host::Clock::realTime;
}

void SleepTimeoutWrapper::UpdateSystemSetting() {
    if (!Active || host::Clock::realTime - Delay <= 15) return;
    Active = false;
    Device::StayAwake(false);
}

}
