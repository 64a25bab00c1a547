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
ScreenType GetScreenRatio();  // returns the type for the window's aspect ratio
// Whether the window's aspect ratio isn't about 16:9.
inline bool IsEnableResolution() { return GetScreenRatio() != ratio_16v9; }

// Changes the aspect ratio (height / width) of the size `referenceResolution`. If `matchWidthOrHeight` is 0, the width
// stays the same; if it is 1, the height does. Values in between change both.
host::Vec2 CalcResolutionWithAspectRatio(host::Vec2 referenceResolution, float aspectRatio, float matchWidthOrHeight);

}

namespace EngineExtension {

// Returns the factors by which `size` must be multiplied to match the window's aspect ratio. Only the width or the
// height is increased.
host::Vec2 CalcExpandAspectScale(host::Vec2 size);
inline host::Vec2 CalcExpandAspectSize(host::Vec2 size) { return size * CalcExpandAspectScale(size); }

}

// Lowers the resolution at which frames are drawn, without resizing the window.
struct ScreenReducer {
    struct ResolutionInfo {
        int Width = 0, Height = 0;  // in pixels
        double AspectRatio() const { return double(Width) / Height; }
        int Magnitude() const { return Width * Height; }
    };
    static inline FastArray<ResolutionInfo> Resolutions{8};

    static int DefaultWidth();  // width of the window in pixels
    static int DefaultHeight();
    static void ResetResolution(int idx);  // `idx` is an index in `Resolutions`, or -1 for full resolution
};

// Keeps the screen on, for example during a song, and lets it turn off again after a delay.
struct SleepTimeoutWrapper {
    static inline bool Active = false;  // whether the countdown until the screen may turn off is running
    static inline double Delay = 0;     // Clock::realTime when this 15-second countdown started
    static void SetNeverSleep();
    static void SetSystemSetting();  // starts the countdown if the screen is being kept on
    static void UpdateSystemSetting();
};

}
