#pragma once
#include "records/asset/enums.h"
#include "records/asset/stores.h"

namespace velmorine {

// A product that the store recommends: a package or a membership.
struct RecommendStoreData : IStoreRealMoneyAsset {
    ItemCode paymentType = 0;
    int16_t productGroup = 0;  // links a player's membership (MembershipEntity) to this product
    PackageList packageItem;
    TextId productName = 0, description = 0;
    bool isPayCash = false;  // if true, `price` is in real money; otherwise, in `paymentType`
    bool isMembership = false;
    ItemSellType sellType{};
    std::optional<int64_t> totalStock;
    int16_t buyCount = 0;  // purchase limit per player and sale period; unlimited if below 1
    std::string currencyCode;
    MediaRef productImageKR, productImageUS, productImageJP, productSmallImageKR, productSmallImageUS;
    MediaRef productSmallImageJP;
    std::string analyticsData;
    double analyticsPrice = 0;
    static void VisitFields(auto& visit) {
        using T = RecommendStoreData;
        IStoreRealMoneyAsset::VisitFields(visit);
        visit("paymentType", &T::paymentType), visit("productGroup", &T::productGroup);
        visit("packageItem", &T::packageItem), visit("productName", &T::productName);
        visit("description", &T::description), visit("isPayCash", &T::isPayCash);
        visit("isMembership", &T::isMembership), visit("sellType", &T::sellType), visit("totalStock", &T::totalStock);
        visit("buyCount", &T::buyCount), visit("currencyCode", &T::currencyCode);
        visit("productImageKR", &T::productImageKR), visit("productImageUS", &T::productImageUS);
        visit("productImageJP", &T::productImageJP), visit("productSmallImageKR", &T::productSmallImageKR);
        visit("productSmallImageUS", &T::productSmallImageUS), visit("productSmallImageJP", &T::productSmallImageJP);
        visit("analyticsData", &T::analyticsData), visit("analyticsPrice", &T::analyticsPrice);
    }
};

// An offer that pops up after certain player actions.
struct ConditionStoreData : IStoreRealMoneyAsset {
    TextId popupSubject = 0, storeDescription = 0, productDescription = 0;
    PackageList packageItem;
    PrintSight printSight{};
    ActionType actionType{};
    int16_t dayCount = 0, actionCount = 0;
    int16_t limitedDay = 0;  // available for this many days after account creation; 0 means unlimited
    // How often each player can buy the product in a sale period; 0 means unlimited. If `isLimited` is false, the limit
    // is always 1.
    int16_t limitedCount = 0;
    bool isLimited = false;
    std::string currencyCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    double analyticsPrice = 0;
    static void VisitFields(auto& visit) {
        using T = ConditionStoreData;
        IStoreRealMoneyAsset::VisitFields(visit);
        visit("name", &T::popupSubject), visit("storeDescription", &T::storeDescription);
        visit("productDescription", &T::productDescription), visit("packageItem", &T::packageItem);
        visit("printSight", &T::printSight), visit("actionType", &T::actionType), visit("dayCount", &T::dayCount);
        visit("actionValue", &T::actionCount), visit("limitedDay", &T::limitedDay);
        visit("limitedCount", &T::limitedCount), visit("isLimited", &T::isLimited);
        visit("currencyCode", &T::currencyCode), visit("productImageKR", &T::productImageKR);
        visit("productImageUS", &T::productImageUS), visit("productImageJP", &T::productImageJP);
        visit("analyticsData", &T::analyticsData), visit("analyticsPrice", &T::analyticsPrice);
    }
};

// An offer for returning players.
struct ComebackUserStoreData : IStoreRealMoneyAsset {
    TextId productDescription = 0;
    PackageList packageItem;
    int16_t limitedCount = 0;  // purchase limit for each comeback
    std::string currencyCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    double analyticsPrice = 0;
    static void VisitFields(auto& visit) {
        using T = ComebackUserStoreData;
        IStoreRealMoneyAsset::VisitFields(visit);
        visit("productDescription", &T::productDescription), visit("packageItem", &T::packageItem);
        visit("limitedCount", &T::limitedCount), visit("currencyCode", &T::currencyCode);
        visit("productImageKR", &T::productImageKR), visit("productImageUS", &T::productImageUS);
        visit("productImageJP", &T::productImageJP), visit("analyticsData", &T::analyticsData);
        visit("analyticsPrice", &T::analyticsPrice);
    }
};

// The membership rewards for one day. The days of a membership have consecutive codes.
struct MembershipData : IAsset {
    int16_t days = 0;
    PackageList packageItem;
    IconCode icon = 0, rewardIcon1 = 0, rewardIcon2 = 0, rewardIcon3 = 0;
    static void VisitFields(auto& visit) {
        using T = MembershipData;
        IAsset::VisitFields(visit);
        visit("days", &T::days), visit("packageItem", &T::packageItem), visit("icon", &T::icon);
        visit("rewardIcon1", &T::rewardIcon1), visit("rewardIcon2", &T::rewardIcon2);
        visit("rewardIcon3", &T::rewardIcon3);
    }
};

}
