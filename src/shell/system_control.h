#pragma once
#include "host/device/device.h"
#include "shell/scene/scene_type.h"

namespace velmorine {

// A soft restart: closes the whole game and starts it again, in the same process.
struct Restart {
    static inline std::function<void()> begin;  // set by app/, which calls Complete at the end
    static inline bool IsRestarting = false;
    static void Open() {
        if (!IsRestarting && begin) IsRestarting = true, begin();
    }
    static void Complete() { IsRestarting = false; }
};

// The game as a whole: its start and end, and whether it is paused.
struct SystemControl {
    // Implemented and called by app/, which has access to everything that must be opened.
    static void Open(), Close(), Update(), AppSuspend(), AppResume();
    static void Start(SCENE_TYPE scene);

    static void Reset() { Restart::Open(); }
    static void Quit() { host::Device::quits = true; }
    static inline bool IsOpened = false, IsPaused = false;
    static inline bool ForcedRestart = false;  // restart even after a short time in the background
};

}
