#pragma once
#include "records/asset/enums.h"
#include "records/asset/stores.h"

namespace velmorine {

// A product on the store's "Recommended" tab: a package or a membership.
struct RecommendStoreData : IStoreRealMoneyAsset {
    ItemCode paymentType = 0;
    int16_t productGroup = 0;  // a player's membership refers to its product by this number
    PackageList packageItem;
    TextId productName = 0, description = 0;
    bool isPayCash = false;  // paid with real money through the platform's store
    bool isMembership = false;
    ItemSellType sellType{};
    std::optional<int64_t> totalStock;
    int16_t buyCount = 0;  // purchase limit per player; unlimited if below 1
    std::string currencyCode;
    MediaRef productImageKR, productImageUS, productImageJP, productSmallImageKR, productSmallImageUS;
    MediaRef productSmallImageJP;
    std::string analyticsData;
    double analyticsPrice = 0;
    static void Fields(auto& field) {
        using T = RecommendStoreData;
        IStoreRealMoneyAsset::Fields(field);
        field("paymentType", &T::paymentType), field("productGroup", &T::productGroup);
        field("packageItem", &T::packageItem), field("productName", &T::productName);
        field("description", &T::description), field("isPayCash", &T::isPayCash);
        field("isMembership", &T::isMembership), field("sellType", &T::sellType), field("totalStock", &T::totalStock);
        field("buyCount", &T::buyCount), field("currencyCode", &T::currencyCode);
        field("productImageKR", &T::productImageKR), field("productImageUS", &T::productImageUS);
        field("productImageJP", &T::productImageJP), field("productSmallImageKR", &T::productSmallImageKR);
        field("productSmallImageUS", &T::productSmallImageUS), field("productSmallImageJP", &T::productSmallImageJP);
        field("analyticsData", &T::analyticsData), field("analyticsPrice", &T::analyticsPrice);
    }
};

// An offer that pops up after certain player actions.
struct ConditionStoreData : IStoreRealMoneyAsset {
    TextId popupSubject = 0, storeDescription = 0, productDescription = 0;
    PackageList packageItem;
    PrintSight printSight{};
    ActionType actionType{};
    int16_t dayCount = 0, actionCount = 0;
    int16_t limitedDay = 0;    // offered for this many days after account creation; 0 if unlimited
    int16_t limitedCount = 0;  // purchases per player, 0 if unlimited; if `isLimited` is false, the limit is 1
    bool isLimited = false;
    std::string currencyCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    double analyticsPrice = 0;
    static void Fields(auto& field) {
        using T = ConditionStoreData;
        IStoreRealMoneyAsset::Fields(field);
        field("name", &T::popupSubject), field("storeDescription", &T::storeDescription);
        field("productDescription", &T::productDescription), field("packageItem", &T::packageItem);
        field("printSight", &T::printSight), field("actionType", &T::actionType), field("dayCount", &T::dayCount);
        field("actionValue", &T::actionCount), field("limitedDay", &T::limitedDay);
        field("limitedCount", &T::limitedCount), field("isLimited", &T::isLimited);
        field("currencyCode", &T::currencyCode), field("productImageKR", &T::productImageKR);
        field("productImageUS", &T::productImageUS), field("productImageJP", &T::productImageJP);
        field("analyticsData", &T::analyticsData), field("analyticsPrice", &T::analyticsPrice);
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
    static void Fields(auto& field) {
        using T = ComebackUserStoreData;
        IStoreRealMoneyAsset::Fields(field);
        field("productDescription", &T::productDescription), field("packageItem", &T::packageItem);
        field("limitedCount", &T::limitedCount), field("currencyCode", &T::currencyCode);
        field("productImageKR", &T::productImageKR), field("productImageUS", &T::productImageUS);
        field("productImageJP", &T::productImageJP), field("analyticsData", &T::analyticsData);
        field("analyticsPrice", &T::analyticsPrice);
    }
};

// The membership rewards for one day. Consecutive days have consecutive codes.
struct MembershipData : IAsset {
    int16_t days = 0;
    PackageList packageItem;
    IconCode icon = 0, rewardIcon1 = 0, rewardIcon2 = 0, rewardIcon3 = 0;
    static void Fields(auto& field) {
        using T = MembershipData;
        IAsset::Fields(field);
        field("days", &T::days), field("packageItem", &T::packageItem), field("icon", &T::icon);
        field("rewardIcon1", &T::rewardIcon1), field("rewardIcon2", &T::rewardIcon2);
        field("rewardIcon3", &T::rewardIcon3);
    }
};

}
