#pragma once
#include <cstdint>

namespace velmorine {

// Where products are sold for real money.
enum class CashStore { Diamond, Recommend, Condition, ComebackUser };

// How often the player has bought a product during its current sale or event. Only LimitedBuyCount is different: it
// contains the remaining stock, which all players share.

struct ConditionStoreBuyCount {
    int16_t code = 0;
    int64_t buyCount = 0;
    static void VisitFields(auto& visit) {
        using T = ConditionStoreBuyCount;
        visit("code", &T::code), visit("count", &T::buyCount);
    }
};

struct LimitedBuyCount {
    int16_t code = 0;
    int64_t remainingCount = 0;
    static void VisitFields(auto& visit) {
        using T = LimitedBuyCount;
        visit("storeCode", &T::code), visit("remainCount", &T::remainingCount);
    }
};

struct RecommendBuyCount {
    int16_t code = 0;
    int64_t buyCount = 0;
    static void VisitFields(auto& visit) {
        using T = RecommendBuyCount;
        visit("recommendStoreCode", &T::code), visit("buyCnt", &T::buyCount);
    }
};

struct PurchaseEventStatus {
    int16_t code = 0, count = 0;
    static void VisitFields(auto& visit) {
        using T = PurchaseEventStatus;
        visit("code", &T::code), visit("count", &T::count);
    }
};

}
