#pragma once
#include "host/task/routine.h"

namespace velmorine {

// Starts push messages and install attribution, and names the account in crash reports. Runs only once.
class SdkInit {
public:
    static void Start();

private:
    static host::Routine SetFirebaseMessaging();
};

}
