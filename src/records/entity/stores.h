#pragma once
#include <cstdint>

namespace velmorine {

// Stores that sell products for real money.
enum class CashStore { Diamond, Recommend, Condition, ComebackUser };

// The player's purchase counts, one per product. LimitedBuyCount is different: it contains the remaining stock, which
// all players share.

struct ConditionStoreBuyCount {
    int16_t code = 0;
    int64_t buyCount = 0;
    static void Fields(auto& field) {
        using T = ConditionStoreBuyCount;
        field("code", &T::code), field("count", &T::buyCount);
    }
};

struct LimitedBuyCount {
    int16_t code = 0;
    int64_t remainingCount = 0;
    static void Fields(auto& field) {
        using T = LimitedBuyCount;
        field("storeCode", &T::code), field("remainCount", &T::remainingCount);
    }
};

struct RecommendBuyCount {
    int16_t code = 0;
    int64_t buyCount = 0;
    static void Fields(auto& field) {
        using T = RecommendBuyCount;
        field("recommendStoreCode", &T::code), field("buyCnt", &T::buyCount);
    }
};

struct PurchaseEventStatus {
    int16_t code = 0, count = 0;
    static void Fields(auto& field) {
        using T = PurchaseEventStatus;
        field("code", &T::code), field("count", &T::count);
    }
};

}
