#pragma once
#include "records/entity/stores.h"
#include "shell/answer.h"
#include "state/store/purchase.h"

namespace velmorine {

// Real-money purchases. There is no payment system, so the server only grants free products, within their limits, and
// rejects all others with NOT_AVAILABLE_PRODUCT.
//     const Purchase purchase = co_await CashPurchase::Buy(CashStore::Diamond, product.Code());
class CashPurchase {
public:
    static Answer<Purchase> Buy(CashStore store, int16_t code);
};

}
