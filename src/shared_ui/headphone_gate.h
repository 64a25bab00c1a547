#pragma once
#include "host/task/routine.h"

namespace velmorine {

// Handles the headphones (an in-game currency) that songs cost. Before each song:
//     if (!HeadphonePayment::HasEnoughHeadphones()) co_return co_await HeadphonePayment::OfferStore();
struct HeadphonePayment {
    // Returns whether the player can afford the selected song and stores its price in GameControl::headphoneCount.
    // Songs are free during the tutorial.
    static bool HasEnoughHeadphones();

    // Animates the payment in the top bar. Call this before the song starts.
    static host::Routine ShowPayment();

    // Tells the player that they need more headphones and offers to open the store.
    static host::Routine OfferStore();
};

}
