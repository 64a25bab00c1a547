#pragma once
#include "host/task/routine.h"

namespace velmorine {

// Checks whether the player can pay for a session, which costs headphones (an in-game currency). Use this before each
// session:
//     if (!HeadphoneGate::HasEnoughHeadphones()) co_return co_await HeadphoneGate::OfferStore();
struct HeadphoneGate {
    // Returns whether the player can afford the selected song, and stores the price in GameControl::headphoneCount, to
    // be charged when the session starts. Sessions are free during the tutorial.
    static bool HasEnoughHeadphones();

    // Animates the payment in the top bar before the session starts.
    static host::Routine ShowPayment();

    // Tells the player that they need more headphones, and offers to open the store.
    static host::Routine OfferStore();
};

}
