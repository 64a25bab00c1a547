#pragma once
#include "host/device/device.h"
#include "shell/scene/scene_type.h"

namespace velmorine {

// A soft restart: closes the game and starts it again within the same process.
struct Restart {
    static inline std::function<void()> begin;  // set by app/, which calls Complete at the end
    static inline bool IsRestarting = false;
    static void Open() {
        if (!IsRestarting && begin) IsRestarting = true, begin();
    }
    static void Complete() { IsRestarting = false; }
};

// Starts, pauses and ends the game as a whole.
struct SystemControl {
    // Implemented and called by app/, which can access every part of the game.
    static void Open(), Close(), Update(), AppSuspend(), AppResume();
    static void Start(SCENE_TYPE scene);

    static void Reset() { Restart::Open(); }
    static void Quit() { host::Device::quits = true; }
    static inline bool IsOpened = false, IsPaused = false;
    static inline bool ForcedRestart = false;  // restart after any time in the background, however short
};

}
