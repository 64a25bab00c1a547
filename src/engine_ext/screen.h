#pragma once
#include "foundation/collection/fast_array.h"
#include "host/device/device.h"

namespace velmorine {

namespace ScreenHelper {

enum ScreenType {
    Invaild,
    ratio_3v2,
    ratio_4v3,
    ratio_16v10,
    ratio_16v9,
    ratio_18v9,
    ratio_18_5v9,
    ratio_19_5v9,
    Unkwoun  // wider than all of these types
};
inline float GetAspectRatio(host::Vec2 size) { return size.y / size.x; }
inline bool IsGreat(host::Vec2 reference, host::Vec2 size) { return reference.x * reference.y < size.x * size.y; }
ScreenType GetScreenRatio();  // returns the type that matches the window's aspect ratio
// Whether the game needs a frame around it, because the window's aspect ratio isn't 16:9.
inline bool IsEnableResolution() { return GetScreenRatio() != ratio_16v9; }

// Returns a size with another aspect ratio (height / width). It has the width of `reference` if `matchWidthOrHeight` is
// 0, the height of `reference` if it is 1, and a mixture for values in between.
host::Vec2 CalcResolutionWithAspectRatio(host::Vec2 reference, float aspectRatio, float matchWidthOrHeight);

}

namespace EngineExtension {

// Returns the factors by which an area that fits inside the screen must be scaled to cover the screen completely.
host::Vec2 CalcExpandAspectScale(host::Vec2 size);
inline host::Vec2 CalcExpandAspectSize(host::Vec2 size) { return size * CalcExpandAspectScale(size); }

}

// Lowers the rendering resolution on slow devices, without resizing the window.
struct ScreenReducer {
    struct ResolutionInfo {
        int Width = 0, Height = 0;  // in pixels
        double AspectRatio() const { return double(Width) / Height; }
        int Magnitude() const { return Width * Height; }
    };
    static inline FastArray<ResolutionInfo> Resolutions{8};

    static int DefaultWidth();  // width of the window in pixels
    static int DefaultHeight();
    static void ResetResolution(int idx);  // an index in `Resolutions`, or -1 for full resolution
};

// Keeps the screen on, for example during a song.
struct SleepTimeoutWrapper {
    static inline bool Active = false;  // whether the screen may sleep again, 15 seconds after `Delay`
    static inline double Delay = 0;     // the time, on Clock::real, from which the 15 seconds are counted
    static void SetNeverSleep();
    static void SetSystemSetting();  // lets the screen sleep again in 15 seconds
    static void UpdateSystemSetting();
};

}
