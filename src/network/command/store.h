#pragma once
#include "records/entity/account.h"
#include "records/entity/rewards.h"
#include "records/entity/stores.h"
#include "wire/method.h"

namespace velmorine {

// Purchases in the store. `code` identifies the product.
struct StoreCommand {
    using Buy = Method<std::vector<RecentProvide>(int16_t code)>;
    static constexpr Buy buyRecommendItem{"Store", "buyRecommendItem", IgnoreAsset{true}};
    static constexpr Buy buyCardPack{"Store", "buyCardPack", IgnoreAsset{true}};
    static constexpr Buy buyRubyItem{"Store", "buyRubyStore"};
    static constexpr Buy buyHeadphone{"Store", "buyHeadphone"};
    static constexpr Buy buyRhythmPoint{"Store", "buyRhythmPoint"};
    // Buys a product for real money. Payments aren't supported, so the server only delivers free products.
    static constexpr Method<std::vector<RecentProvide>(CashStore store, int16_t code)> buyCash{"Store", "buyCash",
                                                                                               IgnoreAsset{true}};
    static constexpr Method<void(int16_t code)> buyInvenExpand{"Store", "buyInvenExpand", IgnoreAsset{true}};

    static constexpr Method<std::vector<PurchaseEventStatus>()> getPurchaseEvent{"Store", "getPurchaseEvent",
                                                                                 IgnoreAsset{true}};
    static constexpr Method<std::vector<RecommendBuyCount>()> getBuyCount{"Store", "getBuyCount"};
    static constexpr Method<std::vector<ConditionStoreBuyCount>()> getConditionStoreBuyCount{"Store",
                                                                                             "getPopupStoreBuyCount"};
    // The remaining stock arrives as a push message.
    static constexpr Method<void()> getLimitedBuyCount{"Store", "getLimitedBuyCount"};
    static constexpr Method<std::vector<MembershipEntity>()> getMembership{"Store", "getMembership", IgnoreAsset{true}};

    // The result maps each code to whether the server offers that product to the player: `reply.Read<bool>("12")`.
    static constexpr Method<void(std::vector<int16_t> codes)> isAvailablePopupStore{"Store", "isAvailablePopupStore",
                                                                                    IgnoreAsset{true}};

    // The player's diamonds according to the push message "diamondStatus", which our own server doesn't send.
    static inline int32_t diamondPaid = 0, diamondFree = 0;
};

}
