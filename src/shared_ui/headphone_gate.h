#pragma once
#include "host/task/routine.h"

namespace velmorine {

// What each way into a play passes: the start from the selection, and another try from the play and from its result.
//     if (!HeadphoneGate::IsOpen()) co_return co_await HeadphoneGate::OfferStore();
struct HeadphoneGate {
    // The player can pay for what is chosen. Its price as it is now is GameControl::headphoneCount from then on, which
    // the start of the stage takes. In the tutorial, plays are free.
    static bool IsOpen();

    // The price flies out of the top bar, before the play begins.
    static host::Routine ShowPayment();

    // Tells him that he has too few headphones, and leads to the store if he likes.
    static host::Routine OfferStore();
};

}
