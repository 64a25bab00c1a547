#pragma once
#include "records/entity/stores.h"
#include "shell/answer.h"
#include "state/store/purchase.h"

namespace velmorine {

// Stands for purchases with real money, which nobody takes here: the server gives what costs nothing, as often as it is
// sold to a player, and refuses all else with NOT_AVAILABLE_PRODUCT.
//     const Purchase bought = co_await CashPurchase::Buy(CashStore::Diamond, product.Code());
class CashPurchase {
public:
    static Answer<Purchase> Buy(CashStore store, int16_t code);
};

}
