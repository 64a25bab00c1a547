#pragma once
#include "records/asset/row.h"
#include "records/enums.h"

namespace velmorine {

// Members shared by all store products.
struct IStoreAsset : IAsset, ISorted, ITiming {
    int32_t quantity = 0;
    int32_t bonusQuantity = 0;  // extra items that the buyer gets in addition to `quantity`
    int16_t tagIcon = 0;
    static void Fields(auto& field) {
        using T = IStoreAsset;
        IAsset::Fields(field);
        field("quantity", &T::quantity), field("bonusQuantity", &T::bonusQuantity), field("tagIcon", &T::tagIcon);
        field("orderIndex", &T::index), field("sellStartAt", &T::timeStartAt), field("sellEndAt", &T::timeEndAt);
    }
};

// Products sold for in-game currency.
struct IStoreGameMoneyAsset : IStoreAsset {
    int32_t price = 0;
    static void Fields(auto& field) {
        using T = IStoreGameMoneyAsset;
        IStoreAsset::Fields(field);
        field("price", &T::price);
    }
};

// Products sold for real money through the platform's store.
struct IStoreRealMoneyAsset : IStoreAsset {
    std::string sku;  // product identifier in the platform's store
    Device targetDevice{};
    double price = 0;
    static void Fields(auto& field) {
        using T = IStoreRealMoneyAsset;
        IStoreAsset::Fields(field);
        field("sku", &T::sku), field("targetDevice", &T::targetDevice), field("price", &T::price);
    }
};

struct RubyStoreData : IStoreGameMoneyAsset {
    std::string eventCode;
    MediaRef productImageKR, productImageJP, productImageUS;
    int16_t bgType = 0;
    std::string analyticsData;
    bool inventoryMax = false;  // can be bought even if the card inventory is full
    static void Fields(auto& field) {
        using T = RubyStoreData;
        IStoreGameMoneyAsset::Fields(field);
        field("eventCode", &T::eventCode), field("productImageKR", &T::productImageKR);
        field("productImageJP", &T::productImageJP), field("productImageUS", &T::productImageUS);
        field("bgType", &T::bgType), field("analyticsData", &T::analyticsData), field("inventoryMax", &T::inventoryMax);
    }
};

struct RhythmPointStoreData : IStoreGameMoneyAsset {
    int16_t effect = 0;
    std::string eventCode;
    MediaRef productImageKR, productImageJP, productImageUS;
    std::string analyticsData;
    std::optional<TextId> storeDesc;
    static void Fields(auto& field) {
        using T = RhythmPointStoreData;
        IStoreGameMoneyAsset::Fields(field);
        field("effect", &T::effect), field("eventCode", &T::eventCode), field("productImageKR", &T::productImageKR);
        field("productImageJP", &T::productImageJP), field("productImageUS", &T::productImageUS);
        field("analyticsData", &T::analyticsData), field("storedesc", &T::storeDesc);
    }
};

struct HeadphoneStoreData : IStoreGameMoneyAsset {
    int16_t effect = 0;
    std::string eventCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    static void Fields(auto& field) {
        using T = HeadphoneStoreData;
        IStoreGameMoneyAsset::Fields(field);
        field("effect", &T::effect), field("eventCode", &T::eventCode), field("productImageKR", &T::productImageKR);
        field("productImageUS", &T::productImageUS), field("productImageJP", &T::productImageJP);
        field("analyticsData", &T::analyticsData);
    }
};

struct CardStoreData : IStoreGameMoneyAsset {
    int16_t group = 0;  // products in the same group are shown together
    ItemCode paymentType = 0;
    IconCode icon = 0;
    TextId description = 0;
    std::string eventCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    static void Fields(auto& field) {
        using T = CardStoreData;
        IStoreGameMoneyAsset::Fields(field);
        field("group", &T::group), field("paymentType", &T::paymentType), field("icon", &T::icon);
        field("description", &T::description), field("eventCode", &T::eventCode);
        field("productImageKR", &T::productImageKR), field("productImageUS", &T::productImageUS);
        field("productImageJP", &T::productImageJP), field("analyticsData", &T::analyticsData);
    }
};

struct CardInvenExpandStoreData : IStoreGameMoneyAsset {
    // The product is only offered to players who have added exactly this many card slots so far.
    int32_t currentExpandCount = 0;
    ItemCode paymentType = 0;
    std::string eventCode;
    MediaRef productImageJP, productImageKR, productImageUS, productSmallImageJP, productSmallImageKR;
    MediaRef productSmallImageUS;
    std::string analyticsData;
    static void Fields(auto& field) {
        using T = CardInvenExpandStoreData;
        IStoreGameMoneyAsset::Fields(field);
        field("currentExpandCount", &T::currentExpandCount), field("paymentType", &T::paymentType);
        field("eventCode", &T::eventCode), field("productImageJP", &T::productImageJP);
        field("productImageKR", &T::productImageKR), field("productImageUS", &T::productImageUS);
        field("productSmallImageJP", &T::productSmallImageJP), field("productSmallImageKR", &T::productSmallImageKR);
        field("productSmallImageUS", &T::productSmallImageUS), field("analyticsData", &T::analyticsData);
    }
};

struct DiamondStoreData : IStoreRealMoneyAsset {
    int16_t effect = 0;
    std::string currencyCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    double analyticsPrice = 0;
    static void Fields(auto& field) {
        using T = DiamondStoreData;
        IStoreRealMoneyAsset::Fields(field);
        field("effect", &T::effect), field("currencyCode", &T::currencyCode);
        field("productImageKR", &T::productImageKR), field("productImageUS", &T::productImageUS);
        field("productImageJP", &T::productImageJP), field("analyticsData", &T::analyticsData);
        field("analyticsPrice", &T::analyticsPrice);
    }
};

// A temporary offer for a DiamondStoreData product.
struct DiamondStoreEventData : IAsset, ITiming {
    int16_t diamondStoreCode = 0;
    MediaRef productImageKR, productImageUS, productImageJP;
    ItemCategory paymentCategory{};
    int16_t buyCount = 0;  // purchase limit per player
    std::string analyticsData;
    static void Fields(auto& field) {
        using T = DiamondStoreEventData;
        IAsset::Fields(field);
        field("diamondStoreCode", &T::diamondStoreCode), field("productImageKR", &T::productImageKR);
        field("productImageUS", &T::productImageUS), field("productImageJP", &T::productImageJP);
        field("paymentCategory", &T::paymentCategory), field("buyCount", &T::buyCount);
        field("analyticsData", &T::analyticsData), field("startAt", &T::timeStartAt), field("endAt", &T::timeEndAt);
    }
};

}
