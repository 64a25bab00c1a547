#pragma once
#include "records/asset/row.h"
#include "records/enums.h"

namespace velmorine {

// Members shared by all store products.
struct IStoreAsset : IAsset, ISorted, ITiming {
    int32_t quantity = 0;
    int32_t bonusQuantity = 0;  // extra items that the buyer gets in addition to `quantity`
    int16_t tagIcon = 0;
    static void VisitFields(auto& visit) {
        using T = IStoreAsset;
        IAsset::VisitFields(visit);
        visit("quantity", &T::quantity), visit("bonusQuantity", &T::bonusQuantity), visit("tagIcon", &T::tagIcon);
        visit("orderIndex", &T::index), visit("sellStartAt", &T::timeStartAt), visit("sellEndAt", &T::timeEndAt);
    }
};

// Members shared by products that are only sold for in-game currency.
struct IStoreGameMoneyAsset : IStoreAsset {
    int32_t price = 0;
    static void VisitFields(auto& visit) {
        using T = IStoreGameMoneyAsset;
        IStoreAsset::VisitFields(visit);
        visit("price", &T::price);
    }
};

// Members shared by products that can be sold for real money.
struct IStoreRealMoneyAsset : IStoreAsset {
    std::string sku;  // product identifier in the platform's store
    Device targetDevice{};
    double price = 0;
    static void VisitFields(auto& visit) {
        using T = IStoreRealMoneyAsset;
        IStoreAsset::VisitFields(visit);
        visit("sku", &T::sku), visit("targetDevice", &T::targetDevice), visit("price", &T::price);
    }
};

struct RubyStoreData : IStoreGameMoneyAsset {
    std::string eventCode;
    MediaRef productImageKR, productImageJP, productImageUS;
    int16_t bgType = 0;
    std::string analyticsData;
    bool inventoryMax = false;  // can be bought even if the card inventory is full
    static void VisitFields(auto& visit) {
        using T = RubyStoreData;
        IStoreGameMoneyAsset::VisitFields(visit);
        visit("eventCode", &T::eventCode), visit("productImageKR", &T::productImageKR);
        visit("productImageJP", &T::productImageJP), visit("productImageUS", &T::productImageUS);
        visit("bgType", &T::bgType), visit("analyticsData", &T::analyticsData), visit("inventoryMax", &T::inventoryMax);
    }
};

struct RhythmPointStoreData : IStoreGameMoneyAsset {
    int16_t effect = 0;
    std::string eventCode;
    MediaRef productImageKR, productImageJP, productImageUS;
    std::string analyticsData;
    std::optional<TextId> storeDesc;
    static void VisitFields(auto& visit) {
        using T = RhythmPointStoreData;
        IStoreGameMoneyAsset::VisitFields(visit);
        visit("effect", &T::effect), visit("eventCode", &T::eventCode), visit("productImageKR", &T::productImageKR);
        visit("productImageJP", &T::productImageJP), visit("productImageUS", &T::productImageUS);
        visit("analyticsData", &T::analyticsData), visit("storedesc", &T::storeDesc);
    }
};

struct HeadphoneStoreData : IStoreGameMoneyAsset {
    int16_t effect = 0;
    std::string eventCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    static void VisitFields(auto& visit) {
        using T = HeadphoneStoreData;
        IStoreGameMoneyAsset::VisitFields(visit);
        visit("effect", &T::effect), visit("eventCode", &T::eventCode), visit("productImageKR", &T::productImageKR);
        visit("productImageUS", &T::productImageUS), visit("productImageJP", &T::productImageJP);
        visit("analyticsData", &T::analyticsData);
    }
};

struct CardStoreData : IStoreGameMoneyAsset {
    int16_t group = 0;  // products of the same group share a cell in the store
    ItemCode paymentType = 0;
    IconCode icon = 0;
    TextId description = 0;
    std::string eventCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    static void VisitFields(auto& visit) {
        using T = CardStoreData;
        IStoreGameMoneyAsset::VisitFields(visit);
        visit("group", &T::group), visit("paymentType", &T::paymentType), visit("icon", &T::icon);
        visit("description", &T::description), visit("eventCode", &T::eventCode);
        visit("productImageKR", &T::productImageKR), visit("productImageUS", &T::productImageUS);
        visit("productImageJP", &T::productImageJP), visit("analyticsData", &T::analyticsData);
    }
};

struct CardInvenExpandStoreData : IStoreGameMoneyAsset {
    // The product is only offered to players who have bought exactly this many extra card slots so far.
    int32_t currentExpandCount = 0;
    ItemCode paymentType = 0;
    std::string eventCode;
    MediaRef productImageJP, productImageKR, productImageUS, productSmallImageJP, productSmallImageKR;
    MediaRef productSmallImageUS;
    std::string analyticsData;
    static void VisitFields(auto& visit) {
        using T = CardInvenExpandStoreData;
        IStoreGameMoneyAsset::VisitFields(visit);
        visit("currentExpandCount", &T::currentExpandCount), visit("paymentType", &T::paymentType);
        visit("eventCode", &T::eventCode), visit("productImageJP", &T::productImageJP);
        visit("productImageKR", &T::productImageKR), visit("productImageUS", &T::productImageUS);
        visit("productSmallImageJP", &T::productSmallImageJP), visit("productSmallImageKR", &T::productSmallImageKR);
        visit("productSmallImageUS", &T::productSmallImageUS), visit("analyticsData", &T::analyticsData);
    }
};

struct DiamondStoreData : IStoreRealMoneyAsset {
    int16_t effect = 0;
    std::string currencyCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    double analyticsPrice = 0;
    static void VisitFields(auto& visit) {
        using T = DiamondStoreData;
        IStoreRealMoneyAsset::VisitFields(visit);
        visit("effect", &T::effect), visit("currencyCode", &T::currencyCode);
        visit("productImageKR", &T::productImageKR), visit("productImageUS", &T::productImageUS);
        visit("productImageJP", &T::productImageJP), visit("analyticsData", &T::analyticsData);
        visit("analyticsPrice", &T::analyticsPrice);
    }
};

// A temporary offer for a product in DiamondStoreData.
struct DiamondStoreEventData : IAsset, ITiming {
    int16_t diamondStoreCode = 0;
    MediaRef productImageKR, productImageUS, productImageJP;
    ItemCategory paymentCategory{};
    int16_t buyCount = 0;  // how often each player can use the offer
    std::string analyticsData;
    static void VisitFields(auto& visit) {
        using T = DiamondStoreEventData;
        IAsset::VisitFields(visit);
        visit("diamondStoreCode", &T::diamondStoreCode), visit("productImageKR", &T::productImageKR);
        visit("productImageUS", &T::productImageUS), visit("productImageJP", &T::productImageJP);
        visit("paymentCategory", &T::paymentCategory), visit("buyCount", &T::buyCount);
        visit("analyticsData", &T::analyticsData), visit("startAt", &T::timeStartAt), visit("endAt", &T::timeEndAt);
    }
};

}
