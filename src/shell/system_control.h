#pragma once
#include "host/device/device.h"
#include "shell/scene/scene_type.h"

namespace velmorine {

// The soft restart: the game is taken down to the ground and starts again, in the same process.
struct Restart {
    static inline std::function<void()> begin;  // who knows everybody fills this in, and calls Complete at its end
    static inline bool IsRestarting = false;
    static void Open() {
        if (!IsRestarting && begin) IsRestarting = true, begin();
    }
    static void Complete() { IsRestarting = false; }
};

// The game as a whole, for those who must end it or know its state.
struct SystemControl {
    // By whoever drives the game; in app/, which knows all that there is to open.
    static void Open(), Close(), Update(), AppSuspend(), AppResume();
    static void Start(SCENE_TYPE scene);

    static void Reset() { Restart::Open(); }
    static void Quit() { host::Device::quits = true; }
    static inline bool IsOpened = false, IsPaused = false;
    static inline bool ForcedRestart = false;  // who comes back from the background starts anew, however soon
};

}
