#pragma once
#include "host/task/routine.h"

namespace velmorine {

// Checks the price before each session, whether it starts from the song selection, by a retry, or from the result.
//     if (!HeadphoneGate::HasEnoughHeadphones()) co_return co_await HeadphoneGate::OfferStore();
struct HeadphoneGate {
    // Returns whether the player has enough headphones for the selected song. Also updates GameControl::headphoneCount,
    // the price that is charged when the session starts. Sessions are free in the tutorial.
    static bool HasEnoughHeadphones();

    // Animates the payment in the top bar, before the session starts.
    static host::Routine ShowPayment();

    // Tells the player that there aren't enough headphones, and offers to open the store.
    static host::Routine OfferStore();
};

}
