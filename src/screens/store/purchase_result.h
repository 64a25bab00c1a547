#pragma once
#include "host/task/routine.h"
#include "state/store/purchase.h"

namespace velmorine {

struct PurchaseResultOptions {
    bool isInOrder = true;  // shows most items separately, instead of one total per type
    bool isCash = false;    // if the product is unavailable, explains that the game doesn't accept real money
    bool isGift = false;    // free, so no success message is shown
    bool isEvent = false;   // labels `bonusQuantity` as an event bonus
    int bonusQuantity = 0;
};
// Shows the purchased items, then a result message. If the player has too few diamonds, offers to open the diamond
// store.
//     co_await ShowPurchaseResult(co_await StoreControl::BuyRuby(*product));
host::Routine ShowPurchaseResult(Purchase purchase, PurchaseResultOptions options = {});

}
