#pragma once
#include "host/device/device.h"

// The screen shows the reference area whole and in its middle. Places are counted from
//   widget local   the middle of the screen, y up
//   game           the lower left corner of the reference area, y up
//   pixel          its upper left corner, y down
//   touch          the lower left corner of the window, in its own pixels, y up
//   widget world   the middle of the screen, y up; one is half the height of the reference area
namespace velmorine::WidgetPosition {

using host::Vec2;
inline constexpr Vec2 kHalf = {host::kReferenceSize.x / 2, host::kReferenceSize.y / 2};
inline constexpr float AspectRatio = host::kReferenceSize.x / host::kReferenceSize.y;

inline float CurrentRate() {  // reference units in a pixel of the window
    const Vec2 screen = host::Device::screen;
    return std::max(host::kReferenceSize.x / screen.x, host::kReferenceSize.y / screen.y);
}

inline Vec2 TouchPosToWidgetLocalPos(Vec2 p) { return (p - host::Device::screen * 0.5f) * CurrentRate(); }
inline Vec2 PixelPosToWidgetLocalPos(Vec2 p) { return {p.x - kHalf.x, kHalf.y - p.y}; }
inline Vec2 GamePosToWidgetLocalPos(Vec2 p) { return p - kHalf; }
inline Vec2 WidgetLocalPosToPixelPos(Vec2 p) { return {kHalf.x + p.x, kHalf.y - p.y}; }
inline Vec2 WidgetLocalPosToGamePos(Vec2 p) { return p + kHalf; }
inline Vec2 ConvertWidgetWorldPosToLocalPos(Vec2 p) { return p * kHalf.y; }
inline Vec2 ConvertWidgetLocalPosToWorldPos(Vec2 p) { return p * (1 / kHalf.y); }

}
