#pragma once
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

// Keeps the screen awake, and lets it sleep again some time after the play.
struct SleepTimeoutWrapper {
    static void SetNeverSleep();
    static void SetSystemSetting();     // 15 seconds from now
    static void UpdateSystemSetting();  // each frame
};

}
