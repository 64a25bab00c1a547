#pragma once
#include <cstdint>

namespace velmorine {

// Stores with prices in real money.
enum class CashStore { Diamond, Recommend, Condition, ComebackUser };

// How often the player has bought products with a purchase limit.

struct ConditionStoreBuyCount {
    int16_t code = 0;
    int64_t buyCount = 0;
    static void Fields(auto& f) {
        using T = ConditionStoreBuyCount;
        f("code", &T::code), f("count", &T::buyCount);
    }
};

struct LimitedBuyCount {
    int16_t code = 0;
    int64_t remainingCount = 0;
    static void Fields(auto& f) {
        using T = LimitedBuyCount;
        f("storeCode", &T::code), f("remainCount", &T::remainingCount);
    }
};

struct RecommendBuyCount {
    int16_t code = 0;
    int64_t buyCount = 0;
    static void Fields(auto& f) {
        using T = RecommendBuyCount;
        f("recommendStoreCode", &T::code), f("buyCnt", &T::buyCount);
    }
};

struct PurchaseEventStatus {
    int16_t code = 0, count = 0;
    static void Fields(auto& f) {
        using T = PurchaseEventStatus;
        f("code", &T::code), f("count", &T::count);
    }
};

}
