#pragma once
#include "host/task/routine.h"
#include "state/store/purchase.h"

namespace velmorine {

struct PurchaseResultOptions {
    bool isInOrder = true;  // whether to show the items one by one in the order granted, instead of one total per type
    bool isCash = false;    // sold for real money
    bool isGift = false;    // free, so no result message follows the items
    bool isEvent = false;   // labels `bonusQuantity` as an event bonus
    int bonusQuantity = 0;
};
// Shows the purchased items, and then a message with the result. If the player has too few diamonds, the message offers
// to open the diamond store.
//     co_await ShowPurchaseResult(co_await StoreControl::BuyRuby(*product));
host::Routine ShowPurchaseResult(Purchase purchase, PurchaseResultOptions options = {});

}
