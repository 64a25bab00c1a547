#pragma once
#include "records/entity/stores.h"
#include "shell/answer.h"
#include "state/store/purchase.h"

namespace velmorine {

// Real-money purchases. There is no payment system, so only free products can be bought. The server rejects all others
// with NOT_AVAILABLE_PRODUCT.
//     const Purchase purchase = co_await CashPurchase::Buy(CashStore::Diamond, product.Code());
class CashPurchase {
public:
    static Answer<Purchase> Buy(CashStore store, int16_t code);
};

}
