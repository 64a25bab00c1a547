#pragma once
#include "host/device/device.h"
#include "shell/scene/scene_type.h"

namespace velmorine {

// Restarts the game without ending the program.
struct Restart {
    static inline std::function<void()> begin;  // performs the restart; set by the code in app/
    static inline bool IsRestarting = false;
    static void Open() {
        if (!IsRestarting && begin) IsRestarting = true, begin();
    }
    static void Complete() { IsRestarting = false; }
};

struct SystemControl {
    // These functions are implemented in app/.
    static void Open(), Close(), Update(), AppSuspend(), AppResume();
    static void Start(SCENE_TYPE scene);

    static void Reset() { Restart::Open(); }
    static void Quit() { host::Device::mustQuit = true; }
    static inline bool IsOpened = false, IsPaused = false;
    static inline bool ForcedRestart = false;  // restarts the game after it was minimised, however briefly
};

}
