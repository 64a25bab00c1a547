#pragma once
#include "foundation/collection/fast_array.h"
#include "host/device/device.h"

// The screen's shape, and its sleep.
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
    Unkwoun  // still wider
};
inline float GetAspectRatio(host::Vec2 size) { return size.y / size.x; }
inline bool IsGreat(host::Vec2 reference, host::Vec2 size) { return reference.x * reference.y < size.x * size.y; }
ScreenType GetScreenRatio();                                                 // as the window is now
inline bool IsEnableResolution() { return GetScreenRatio() != ratio_16v9; }  // what is beside the picture wants a frame

// `reference` in another shape: 0 keeps its width, 1 its height, and what lies between is between.
host::Vec2 CalcResolutionWithAspectRatio(host::Vec2 reference, float aspectRatio, float matchWidthOrHeight);

}

namespace EngineExtension {

// By which a box of that shape, as large as fits on the screen, grows to cover it all.
host::Vec2 CalcExpandAspectScale(host::Vec2 size);
inline host::Vec2 CalcExpandAspectSize(host::Vec2 size) { return size * CalcExpandAspectScale(size); }

}

// Has less to paint on a slow device: the picture becomes coarser, and the window stays as the player has it.
struct ScreenReducer {
    struct ResolutionInfo {
        int Width = 0, Height = 0;  // pixels
        double AspectRatio() const { return double(Width) / Height; }
        int Magnitude() const { return Width * Height; }
    };
    static inline FastArray<ResolutionInfo> Resolutions{8};

    static int DefaultWidth();  // of the window, in pixels
    static int DefaultHeight();
    static void ResetResolution(int idx);  // about that of the list, in the window's shape; -1: the window's own
};

// Keeps the screen awake, and lets it sleep again some time after the play.
struct SleepTimeoutWrapper {
    static inline bool Active = false;  // it will let the screen sleep, 15 seconds
    static inline double Delay = 0;     // from then: Clock::real
    static void SetNeverSleep();
    static void SetSystemSetting();     // from now, if it is kept awake
    static void UpdateSystemSetting();  // each frame
};

}
