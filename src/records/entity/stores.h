#pragma once
#include <cstdint>

namespace velmorine {

// Where products are sold for real money.
enum class CashStore { Diamond, Recommend, Condition, ComebackUser };

// How many times the player has bought a product during its current sale or event. Only LimitedBuyCount is different:
// it contains the remaining stock, which all players share.

struct ConditionStoreBuyCount {
    int16_t code = 0;
    int64_t buyCount = 0;
    static void VisitFields(auto& visit) {
        using Self = ConditionStoreBuyCount;
        visit("code", &Self::code), visit("count", &Self::buyCount);
    }
};

struct LimitedBuyCount {
    int16_t code = 0;
    int64_t remainingCount = 0;
    static void VisitFields(auto& visit) {
        using Self = LimitedBuyCount;
        visit("storeCode", &Self::code), visit("remainCount", &Self::remainingCount);
    }
};

struct RecommendBuyCount {
    int16_t code = 0;
    int64_t buyCount = 0;
    static void VisitFields(auto& visit) {
        using Self = RecommendBuyCount;
        visit("recommendStoreCode", &Self::code), visit("buyCnt", &Self::buyCount);
    }
};

struct PurchaseEventStatus {
    int16_t code = 0, count = 0;
    static void VisitFields(auto& visit) {
        using Self = PurchaseEventStatus;
        visit("code", &Self::code), visit("count", &Self::count);
    }
};

}
