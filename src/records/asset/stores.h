#pragma once
#include "records/asset/row.h"
#include "records/enums.h"

namespace velmorine {

// Members shared by all products in the store.
struct IStoreAsset : IAsset, ISorted, ITiming {
    int32_t quantity = 0;
    int32_t bonusQuantity = 0;  // added on purchase
    int16_t tagIcon = 0;
    static void Fields(auto& f) {
        using T = IStoreAsset;
        IAsset::Fields(f);
        f("quantity", &T::quantity), f("bonusQuantity", &T::bonusQuantity), f("tagIcon", &T::tagIcon);
        f("orderIndex", &T::index), f("sellStartAt", &T::timeStartAt), f("sellEndAt", &T::timeEndAt);
    }
};

// Products that are paid for with an in-game currency.
struct IStoreGameMoneyAsset : IStoreAsset {
    int32_t price = 0;
    static void Fields(auto& f) {
        using T = IStoreGameMoneyAsset;
        IStoreAsset::Fields(f);
        f("price", &T::price);
    }
};

// Products sold through the platform's store.
struct IStoreRealMoneyAsset : IStoreAsset {
    std::string sku;  // product identifier in the platform's store
    Device targetDevice{};
    double price = 0;
    static void Fields(auto& f) {
        using T = IStoreRealMoneyAsset;
        IStoreAsset::Fields(f);
        f("sku", &T::sku), f("targetDevice", &T::targetDevice), f("price", &T::price);
    }
};

struct RubyStoreData : IStoreGameMoneyAsset {
    std::string eventCode;
    MediaRef productImageKR, productImageJP, productImageUS;
    int16_t bgType = 0;
    std::string analyticsData;
    bool inventoryMax = false;  // can be bought even if the card inventory is full
    static void Fields(auto& f) {
        using T = RubyStoreData;
        IStoreGameMoneyAsset::Fields(f);
        f("eventCode", &T::eventCode), f("productImageKR", &T::productImageKR);
        f("productImageJP", &T::productImageJP), f("productImageUS", &T::productImageUS), f("bgType", &T::bgType);
        f("analyticsData", &T::analyticsData), f("inventoryMax", &T::inventoryMax);
    }
};

struct RhythmPointStoreData : IStoreGameMoneyAsset {
    int16_t effect = 0;
    std::string eventCode;
    MediaRef productImageKR, productImageJP, productImageUS;
    std::string analyticsData;
    std::optional<TextId> storeDesc;
    static void Fields(auto& f) {
        using T = RhythmPointStoreData;
        IStoreGameMoneyAsset::Fields(f);
        f("effect", &T::effect), f("eventCode", &T::eventCode), f("productImageKR", &T::productImageKR);
        f("productImageJP", &T::productImageJP), f("productImageUS", &T::productImageUS);
        f("analyticsData", &T::analyticsData), f("storedesc", &T::storeDesc);
    }
};

struct HeadphoneStoreData : IStoreGameMoneyAsset {
    int16_t effect = 0;
    std::string eventCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    static void Fields(auto& f) {
        using T = HeadphoneStoreData;
        IStoreGameMoneyAsset::Fields(f);
        f("effect", &T::effect), f("eventCode", &T::eventCode), f("productImageKR", &T::productImageKR);
        f("productImageUS", &T::productImageUS), f("productImageJP", &T::productImageJP);
        f("analyticsData", &T::analyticsData);
    }
};

struct CardStoreData : IStoreGameMoneyAsset {
    int16_t group = 0;  // products of a group are shown together
    ItemCode paymentType = 0;
    IconCode icon = 0;
    TextId description = 0;
    std::string eventCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    static void Fields(auto& f) {
        using T = CardStoreData;
        IStoreGameMoneyAsset::Fields(f);
        f("group", &T::group), f("paymentType", &T::paymentType), f("icon", &T::icon);
        f("description", &T::description), f("eventCode", &T::eventCode), f("productImageKR", &T::productImageKR);
        f("productImageUS", &T::productImageUS), f("productImageJP", &T::productImageJP);
        f("analyticsData", &T::analyticsData);
    }
};

struct CardInvenExpandStoreData : IStoreGameMoneyAsset {
    int32_t currentExpandCount = 0;  // only offered to players who have expanded this many times
    ItemCode paymentType = 0;
    std::string eventCode;
    MediaRef productImageJP, productImageKR, productImageUS, productSmallImageJP, productSmallImageKR;
    MediaRef productSmallImageUS;
    std::string analyticsData;
    static void Fields(auto& f) {
        using T = CardInvenExpandStoreData;
        IStoreGameMoneyAsset::Fields(f);
        f("currentExpandCount", &T::currentExpandCount), f("paymentType", &T::paymentType);
        f("eventCode", &T::eventCode), f("productImageJP", &T::productImageJP);
        f("productImageKR", &T::productImageKR), f("productImageUS", &T::productImageUS);
        f("productSmallImageJP", &T::productSmallImageJP), f("productSmallImageKR", &T::productSmallImageKR);
        f("productSmallImageUS", &T::productSmallImageUS), f("analyticsData", &T::analyticsData);
    }
};

struct DiamondStoreData : IStoreRealMoneyAsset {
    int16_t effect = 0;
    std::string currencyCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    double analyticsPrice = 0;
    static void Fields(auto& f) {
        using T = DiamondStoreData;
        IStoreRealMoneyAsset::Fields(f);
        f("effect", &T::effect), f("currencyCode", &T::currencyCode), f("productImageKR", &T::productImageKR);
        f("productImageUS", &T::productImageUS), f("productImageJP", &T::productImageJP);
        f("analyticsData", &T::analyticsData), f("analyticsPrice", &T::analyticsPrice);
    }
};

// A temporary offer for a DiamondStoreData product.
struct DiamondStoreEventData : IAsset, ITiming {
    int16_t diamondStoreCode = 0;
    MediaRef productImageKR, productImageUS, productImageJP;
    ItemCategory paymentCategory{};
    int16_t buyCount = 0;  // limit per player
    std::string analyticsData;
    static void Fields(auto& f) {
        using T = DiamondStoreEventData;
        IAsset::Fields(f);
        f("diamondStoreCode", &T::diamondStoreCode), f("productImageKR", &T::productImageKR);
        f("productImageUS", &T::productImageUS), f("productImageJP", &T::productImageJP);
        f("paymentCategory", &T::paymentCategory), f("buyCount", &T::buyCount);
        f("analyticsData", &T::analyticsData), f("startAt", &T::timeStartAt), f("endAt", &T::timeEndAt);
    }
};

}
