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
        using Self = RecommendStoreData;
        IStoreRealMoneyAsset::VisitFields(visit);
        visit("paymentType", &Self::paymentType), visit("productGroup", &Self::productGroup);
        visit("packageItem", &Self::packageItem), visit("productName", &Self::productName);
        visit("description", &Self::description), visit("isPayCash", &Self::isPayCash);
        visit("isMembership", &Self::isMembership), visit("sellType", &Self::sellType);
        visit("totalStock", &Self::totalStock), visit("buyCount", &Self::buyCount);
        visit("currencyCode", &Self::currencyCode), visit("productImageKR", &Self::productImageKR);
        visit("productImageUS", &Self::productImageUS), visit("productImageJP", &Self::productImageJP);
        visit("productSmallImageKR", &Self::productSmallImageKR);
        visit("productSmallImageUS", &Self::productSmallImageUS);
        visit("productSmallImageJP", &Self::productSmallImageJP), visit("analyticsData", &Self::analyticsData);
        visit("analyticsPrice", &Self::analyticsPrice);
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
    // How many times each player can buy the product in a sale period; 0 means unlimited. If `isLimited` is false, the
    // limit is always 1.
    int16_t limitedCount = 0;
    bool isLimited = false;
    std::string currencyCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    double analyticsPrice = 0;
    static void VisitFields(auto& visit) {
        using Self = ConditionStoreData;
        IStoreRealMoneyAsset::VisitFields(visit);
        visit("name", &Self::popupSubject), visit("storeDescription", &Self::storeDescription);
        visit("productDescription", &Self::productDescription), visit("packageItem", &Self::packageItem);
        visit("printSight", &Self::printSight), visit("actionType", &Self::actionType);
        visit("dayCount", &Self::dayCount), visit("actionValue", &Self::actionCount);
        visit("limitedDay", &Self::limitedDay), visit("limitedCount", &Self::limitedCount);
        visit("isLimited", &Self::isLimited), visit("currencyCode", &Self::currencyCode);
        visit("productImageKR", &Self::productImageKR), visit("productImageUS", &Self::productImageUS);
        visit("productImageJP", &Self::productImageJP), visit("analyticsData", &Self::analyticsData);
        visit("analyticsPrice", &Self::analyticsPrice);
    }
};

// An offer for returning players.
struct ComebackUserStoreData : IStoreRealMoneyAsset {
    TextId productDescription = 0;
    PackageList packageItem;
    int16_t limitedCount = 0;  // purchase limit each time a player returns
    std::string currencyCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    double analyticsPrice = 0;
    static void VisitFields(auto& visit) {
        using Self = ComebackUserStoreData;
        IStoreRealMoneyAsset::VisitFields(visit);
        visit("productDescription", &Self::productDescription), visit("packageItem", &Self::packageItem);
        visit("limitedCount", &Self::limitedCount), visit("currencyCode", &Self::currencyCode);
        visit("productImageKR", &Self::productImageKR), visit("productImageUS", &Self::productImageUS);
        visit("productImageJP", &Self::productImageJP), visit("analyticsData", &Self::analyticsData);
        visit("analyticsPrice", &Self::analyticsPrice);
    }
};

// The membership rewards for one day. The days of a membership have consecutive codes.
struct MembershipData : IAsset {
    int16_t days = 0;
    PackageList packageItem;
    IconCode icon = 0, rewardIcon1 = 0, rewardIcon2 = 0, rewardIcon3 = 0;
    static void VisitFields(auto& visit) {
        using Self = MembershipData;
        IAsset::VisitFields(visit);
        visit("days", &Self::days), visit("packageItem", &Self::packageItem), visit("icon", &Self::icon);
        visit("rewardIcon1", &Self::rewardIcon1), visit("rewardIcon2", &Self::rewardIcon2);
        visit("rewardIcon3", &Self::rewardIcon3);
    }
};

}
