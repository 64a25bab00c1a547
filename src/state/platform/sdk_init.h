#pragma once
#include "host/task/routine.h"

namespace velmorine {

// Starts what the device offers beside the game, once in a run: messages from outside, crash reports, and what tells
// where players come from.
class SdkInit {
public:
    static void Start();

private:
    static host::Routine SetFirebaseMessaging();
};

}
