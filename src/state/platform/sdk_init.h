#pragma once
#include "host/task/routine.h"

namespace velmorine {

// Starts push messaging and install attribution, and sets the account for crash reports. Runs only once.
class SdkInit {
public:
    static void Start();

private:
    static host::Routine SetFirebaseMessaging();
};

}
