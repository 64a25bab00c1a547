#pragma once
#include "host/task/routine.h"

namespace velmorine {

// Sets up push messages and install attribution, which determines the advertisement that led the player to the game.
// Only the first call has an effect.
class SdkInit {
public:
    static void Start();

private:
    static host::Routine SetFirebaseMessaging();
};

}
