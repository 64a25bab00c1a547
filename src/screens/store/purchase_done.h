#pragma once
#include "host/task/routine.h"
#include "state/store/purchase.h"

namespace velmorine {

// Shows the purchased items, and then a message with the result. If the player has too few diamonds, it offers to open
// the diamond store.
//     co_await PlayPurchaseDone(co_await StoreControl::BuyRuby(*product));
struct PurchaseDone {
    bool isInOrder = true;  // each item separately, as it was granted; false: one sum for each type
    bool isCash = false;    // has a price in real money
    bool isGift = false;    // free: no message follows the items
    bool isEvent = false;   // an event has added `bonusQuantity`
    int bonusQuantity = 0;
};
host::Routine PlayPurchaseDone(Purchase purchase, PurchaseDone how = {});

}
