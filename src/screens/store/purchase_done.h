#pragma once
#include "host/task/routine.h"
#include "state/store/purchase.h"

namespace velmorine {

// Shows what a purchase has brought, and then what came of it. Who has too few diamonds, and wants some, is led to them
// in the store.
//     co_await PlayPurchaseDone(co_await StoreControl::BuyRuby(*product));
struct PurchaseDone {
    bool isInOrder = true;  // each thing by itself, as it was granted; else all of a kind together
    bool isCash = false;    // it has a price in real money
    bool isGift = false;    // it had none, and was not asked for: what it holds says enough
    bool isEvent = false;   // an event has added the bonus
    int bonusQuantity = 0;
};
host::Routine PlayPurchaseDone(Purchase purchase, PurchaseDone how = {});

}
