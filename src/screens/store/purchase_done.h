#pragma once
#include "host/task/routine.h"
#include "state/store/purchase.h"

namespace velmorine {

// Shows the purchased items, and then a message with the result. If the player has too few diamonds, it offers to open
// the diamond store.
//     co_await ShowPurchaseResult(co_await StoreControl::BuyRuby(*product));
struct PurchaseResultOptions {
    bool isInOrder = true;  // whether to list each item in the order granted, instead of one total per type
    bool isCash = false;    // sold for real money
    bool isGift = false;    // free, so no result message follows the items
    bool isEvent = false;   // an event added `bonusQuantity`
    int bonusQuantity = 0;
};
host::Routine ShowPurchaseResult(Purchase purchase, PurchaseResultOptions options = {});

}
