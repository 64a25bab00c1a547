#pragma once
#include "host/device/device.h"

// Conversions between these coordinate systems. The reference area is always completely visible, in the centre of the
// window.
//   widget local   from the centre of the window, y up
//   game           from the lower left corner of the reference area, y up
//   pixel          from the upper left corner of the reference area, y down
//   touch          from the lower left corner of the window, y up, in window pixels
//   widget world   from the centre of the window, y up; 1 is half the height of the reference area
namespace velmorine::WidgetPosition {

using host::Vec2;

inline Vec2 manual = host::kReferenceSize;  // size of the reference area
inline void Setup(float manualW, float manualH) { manual = {manualW, manualH}; }
inline Vec2 HalfSize() { return manual * 0.5f; }
inline float AspectRatio() { return manual.x / manual.y; }

// Reference units per window pixel on each axis. CurrentRate() returns the larger value, which applies to both axes.
inline float CurrentRateX() { return manual.x / host::Device::frameSize.x; }
inline float CurrentRateY() { return manual.y / host::Device::frameSize.y; }
inline float CurrentRate() { return std::max(CurrentRateX(), CurrentRateY()); }

// Window pixels outside the reference area, on both sides together. At least one of these values is 0.
inline float CurrentBezelOffsetX() {
    return CurrentRateX() < CurrentRateY() ? host::Device::frameSize.x - manual.x / CurrentRateY() : 0;
}
inline float CurrentBezelOffsetY() {
    return CurrentRateY() < CurrentRateX() ? host::Device::frameSize.y - manual.y / CurrentRateX() : 0;
}

inline Vec2 TouchPosToWidgetLocalPos(Vec2 pos) { return (pos - host::Device::frameSize * 0.5f) * CurrentRate(); }
inline Vec2 PixelPosToWidgetLocalPos(Vec2 pos) { return {pos.x - HalfSize().x, HalfSize().y - pos.y}; }
inline Vec2 GamePosToWidgetLocalPos(Vec2 pos) { return pos - HalfSize(); }
inline Vec2 WidgetLocalPosToPixelPos(Vec2 pos) { return {HalfSize().x + pos.x, HalfSize().y - pos.y}; }
inline Vec2 WidgetLocalPosToGamePos(Vec2 pos) { return pos + HalfSize(); }
inline Vec2 ConvertWidgetWorldPosToLocalPos(Vec2 pos) { return pos * HalfSize().y; }
inline Vec2 ConvertWidgetLocalPosToWorldPos(Vec2 pos) { return pos * (1 / HalfSize().y); }
inline Vec2 WidgetWorldPosToPixelPos(Vec2 pos) {
    return WidgetLocalPosToPixelPos(ConvertWidgetWorldPosToLocalPos(pos));
}
inline Vec2 WidgetWorldPosToGamePos(Vec2 pos) { return WidgetLocalPosToGamePos(ConvertWidgetWorldPosToLocalPos(pos)); }

}
