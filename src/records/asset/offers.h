#pragma once
#include "records/asset/enums.h"
#include "records/asset/stores.h"

namespace velmorine {

// A product on the store's "Recommended" tab: a package or a membership.
struct RecommendStoreData : IStoreRealMoneyAsset {
    ItemCode paymentType = 0;
    int16_t productGroup = 0;  // links a membership to its product
    PackageList packageItem;
    TextId productName = 0, description = 0;
    bool isPayCash = false;  // paid with real money through the platform's store
    bool isMembership = false;
    ItemSellType sellType{};
    std::optional<int64_t> totalStock;
    int16_t buyCount = 0;  // limit per player; unlimited if below 1
    std::string currencyCode;
    MediaRef productImageKR, productImageUS, productImageJP, productSmallImageKR, productSmallImageUS;
    MediaRef productSmallImageJP;
    std::string analyticsData;
    double analyticsPrice = 0;
    static void Fields(auto& f) {
        using T = RecommendStoreData;
        IStoreRealMoneyAsset::Fields(f);
        f("paymentType", &T::paymentType), f("productGroup", &T::productGroup), f("packageItem", &T::packageItem);
        f("productName", &T::productName), f("description", &T::description), f("isPayCash", &T::isPayCash);
        f("isMembership", &T::isMembership), f("sellType", &T::sellType), f("totalStock", &T::totalStock);
        f("buyCount", &T::buyCount), f("currencyCode", &T::currencyCode), f("productImageKR", &T::productImageKR);
        f("productImageUS", &T::productImageUS), f("productImageJP", &T::productImageJP);
        f("productSmallImageKR", &T::productSmallImageKR), f("productSmallImageUS", &T::productSmallImageUS);
        f("productSmallImageJP", &T::productSmallImageJP), f("analyticsData", &T::analyticsData);
        f("analyticsPrice", &T::analyticsPrice);
    }
};

// An offer that pops up after certain player actions.
struct ConditionStoreData : IStoreRealMoneyAsset {
    TextId popupSubject = 0, storeDescription = 0, productDescription = 0;
    PackageList packageItem;
    PrintSight printSight{};
    ActionType actionType{};
    int16_t dayCount = 0, actionCount = 0;
    int16_t limitedDay = 0;    // days after account creation during which it is offered; 0 if unlimited
    int16_t limitedCount = 0;  // 0 if unlimited
    bool isLimited = false;
    std::string currencyCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    double analyticsPrice = 0;
    static void Fields(auto& f) {
        using T = ConditionStoreData;
        IStoreRealMoneyAsset::Fields(f);
        f("name", &T::popupSubject), f("storeDescription", &T::storeDescription);
        f("productDescription", &T::productDescription), f("packageItem", &T::packageItem);
        f("printSight", &T::printSight), f("actionType", &T::actionType), f("dayCount", &T::dayCount);
        f("actionValue", &T::actionCount), f("limitedDay", &T::limitedDay), f("limitedCount", &T::limitedCount);
        f("isLimited", &T::isLimited), f("currencyCode", &T::currencyCode), f("productImageKR", &T::productImageKR);
        f("productImageUS", &T::productImageUS), f("productImageJP", &T::productImageJP);
        f("analyticsData", &T::analyticsData), f("analyticsPrice", &T::analyticsPrice);
    }
};

// An offer for returning players.
struct ComebackUserStoreData : IStoreRealMoneyAsset {
    TextId productDescription = 0;
    PackageList packageItem;
    int16_t limitedCount = 0;  // 0 if unlimited
    std::string currencyCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    double analyticsPrice = 0;
    static void Fields(auto& f) {
        using T = ComebackUserStoreData;
        IStoreRealMoneyAsset::Fields(f);
        f("productDescription", &T::productDescription), f("packageItem", &T::packageItem);
        f("limitedCount", &T::limitedCount), f("currencyCode", &T::currencyCode);
        f("productImageKR", &T::productImageKR), f("productImageUS", &T::productImageUS);
        f("productImageJP", &T::productImageJP), f("analyticsData", &T::analyticsData);
        f("analyticsPrice", &T::analyticsPrice);
    }
};

// The benefits of a membership.
struct MembershipData : IAsset {
    int16_t days = 0;
    PackageList packageItem;
    IconCode icon = 0, rewardIcon1 = 0, rewardIcon2 = 0, rewardIcon3 = 0;
    static void Fields(auto& f) {
        using T = MembershipData;
        IAsset::Fields(f);
        f("days", &T::days), f("packageItem", &T::packageItem), f("icon", &T::icon);
        f("rewardIcon1", &T::rewardIcon1), f("rewardIcon2", &T::rewardIcon2), f("rewardIcon3", &T::rewardIcon3);
    }
};

}
