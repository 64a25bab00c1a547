#pragma once
#include "host/task/routine.h"

namespace velmorine {

// Starts push messaging and install attribution. Only the first call has an effect.
class SdkInit {
public:
    static void Start();

private:
    static host::Routine SetFirebaseMessaging();
};

}
