/*
 * Declares the rows of the store tables as plain structs whose static VisitFields() hands a
 * visitor the JSON name and member pointer of each field. Products inherit from a shared base,
 * then from one of two branches that differ in how they hold the price. Each VisitFields() calls
 * that of its base first, so a visitor receives the row code, then the shared product fields, then
 * the fields of the row itself. DiamondStoreEventData is outside this chain and refers to a
 * diamond product by code.
 */
#pragma once
#include "records/asset/row.h"
#include "records/enums.h"

namespace velmorine {

// Members shared by all store products.
struct IStoreAsset : IAsset, ISorted, ITiming {
    // Excludes the bonus: with a quantity of 100 and a bonusQuantity of 20, the buyer gets 120
    // items.
    int32_t quantity = 0;
    int32_t bonusQuantity = 0;  // extra items that the buyer gets in addition to `quantity`
    int16_t tagIcon = 0;
    static void VisitFields(auto& visit) {
        using Self = IStoreAsset;
        // This VisitFields() hides the inherited one, so the base must be called by name; without
        // the call, "code" would never reach the visitor. ISorted and ITiming have no
        // VisitFields(), so their members are listed below.
        IAsset::VisitFields(visit);
        visit("quantity", &Self::quantity), visit("bonusQuantity", &Self::bonusQuantity);
        // `&Self::index` has the type `int16_t ISorted::*` because the member is inherited. A
        // visitor must therefore take the row type from its object, not from the pointer.
        visit("tagIcon", &Self::tagIcon), visit("orderIndex", &Self::index), visit("sellStartAt", &Self::timeStartAt);
        visit("sellEndAt", &Self::timeEndAt);
    }
};

// Members shared by products that are only sold for in-game currency.
struct IStoreGameMoneyAsset : IStoreAsset {
    // A whole number of currency units. Only the card and card slot products below name their
    // currency, in `paymentType`.
    int32_t price = 0;
    static void VisitFields(auto& visit) {
        using Self = IStoreGameMoneyAsset;
        IStoreAsset::VisitFields(visit);
        visit("price", &Self::price);
    }
};

// Members shared by products that can be sold for real money.
struct IStoreRealMoneyAsset : IStoreAsset {
    std::string sku;  // product identifier in the platform's store
    Device targetDevice{};
    // Needs decimals for amounts such as 4.99, which a double only approximates, so exact
    // comparisons are unreliable. In RecommendStoreData, it can also be a number of `paymentType`
    // items.
    double price = 0;
    static void VisitFields(auto& visit) {
        using Self = IStoreRealMoneyAsset;
        IStoreAsset::VisitFields(visit);
        visit("sku", &Self::sku), visit("targetDevice", &Self::targetDevice), visit("price", &Self::price);
    }
};

struct RubyStoreData : IStoreGameMoneyAsset {
    std::string eventCode;
    MediaRef productImageKR, productImageJP, productImageUS;
    int16_t bgType = 0;
    std::string analyticsData;
    bool inventoryMax = false;  // can be bought even if the card inventory is full
    static void VisitFields(auto& visit) {
        using Self = RubyStoreData;
        IStoreGameMoneyAsset::VisitFields(visit);
        visit("eventCode", &Self::eventCode), visit("productImageKR", &Self::productImageKR);
        visit("productImageJP", &Self::productImageJP), visit("productImageUS", &Self::productImageUS);
        visit("bgType", &Self::bgType), visit("analyticsData", &Self::analyticsData);
        visit("inventoryMax", &Self::inventoryMax);
    }
};

struct RhythmPointStoreData : IStoreGameMoneyAsset {
    int16_t effect = 0;
    std::string eventCode;
    MediaRef productImageKR, productImageJP, productImageUS;
    std::string analyticsData;
    // Unlike the other text codes here, this one can be absent, so check for a value before
    // looking up the text.
    std::optional<TextId> storeDesc;
    static void VisitFields(auto& visit) {
        using Self = RhythmPointStoreData;
        IStoreGameMoneyAsset::VisitFields(visit);
        visit("effect", &Self::effect), visit("eventCode", &Self::eventCode);
        visit("productImageKR", &Self::productImageKR), visit("productImageJP", &Self::productImageJP);
        visit("productImageUS", &Self::productImageUS), visit("analyticsData", &Self::analyticsData);
        // The JSON name is all lower case, unlike the member. Renaming the member is harmless to
        // the data, but changing this string makes the visitor use another field.
        visit("storedesc", &Self::storeDesc);
    }
};

struct HeadphoneStoreData : IStoreGameMoneyAsset {
    int16_t effect = 0;
    std::string eventCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    static void VisitFields(auto& visit) {
        using Self = HeadphoneStoreData;
        IStoreGameMoneyAsset::VisitFields(visit);
        visit("effect", &Self::effect), visit("eventCode", &Self::eventCode);
        visit("productImageKR", &Self::productImageKR), visit("productImageUS", &Self::productImageUS);
        visit("productImageJP", &Self::productImageJP), visit("analyticsData", &Self::analyticsData);
    }
};

struct CardStoreData : IStoreGameMoneyAsset {
    int16_t group = 0;  // products of the same group share a cell in the store
    // The unit of `price`: a price of 300 with a paymentType of 5 costs 300 of the item whose
    // ProvidableItemData code is 5.
    ItemCode paymentType = 0;
    // Leads to its image through an ExtraResourceData row, whereas the product images below are
    // direct MediaRefs.
    IconCode icon = 0;
    TextId description = 0;
    std::string eventCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    static void VisitFields(auto& visit) {
        using Self = CardStoreData;
        IStoreGameMoneyAsset::VisitFields(visit);
        visit("group", &Self::group), visit("paymentType", &Self::paymentType), visit("icon", &Self::icon);
        visit("description", &Self::description), visit("eventCode", &Self::eventCode);
        visit("productImageKR", &Self::productImageKR), visit("productImageUS", &Self::productImageUS);
        visit("productImageJP", &Self::productImageJP), visit("analyticsData", &Self::analyticsData);
    }
};

// The rows form a ladder. If the product for count 0 adds 5 slots, the next row must have a count
// of 5; with a count of 6, it would not be offered after that purchase.
struct CardInvenExpandStoreData : IStoreGameMoneyAsset {
    // The product is only offered to players who have bought exactly this many extra card slots so far.
    int32_t currentExpandCount = 0;
    ItemCode paymentType = 0;
    std::string eventCode;
    MediaRef productImageJP, productImageKR, productImageUS, productSmallImageJP, productSmallImageKR;
    MediaRef productSmallImageUS;
    std::string analyticsData;
    static void VisitFields(auto& visit) {
        using Self = CardInvenExpandStoreData;
        IStoreGameMoneyAsset::VisitFields(visit);
        visit("currentExpandCount", &Self::currentExpandCount), visit("paymentType", &Self::paymentType);
        visit("eventCode", &Self::eventCode), visit("productImageJP", &Self::productImageJP);
        visit("productImageKR", &Self::productImageKR), visit("productImageUS", &Self::productImageUS);
        visit("productSmallImageJP", &Self::productSmallImageJP);
        visit("productSmallImageKR", &Self::productSmallImageKR);
        visit("productSmallImageUS", &Self::productSmallImageUS), visit("analyticsData", &Self::analyticsData);
    }
};

struct DiamondStoreData : IStoreRealMoneyAsset {
    int16_t effect = 0;
    std::string currencyCode;
    MediaRef productImageKR, productImageUS, productImageJP;
    std::string analyticsData;
    double analyticsPrice = 0;
    static void VisitFields(auto& visit) {
        using Self = DiamondStoreData;
        IStoreRealMoneyAsset::VisitFields(visit);
        visit("effect", &Self::effect), visit("currencyCode", &Self::currencyCode);
        visit("productImageKR", &Self::productImageKR), visit("productImageUS", &Self::productImageUS);
        visit("productImageJP", &Self::productImageJP), visit("analyticsData", &Self::analyticsData);
        visit("analyticsPrice", &Self::analyticsPrice);
    }
};

// A temporary offer for a product in DiamondStoreData.
struct DiamondStoreEventData : IAsset, ITiming {
    // The `code` of the DiamondStoreData row on offer, not to be confused with this row's own
    // `code`. Price, quantity and sku are found only in that row.
    int16_t diamondStoreCode = 0;
    MediaRef productImageKR, productImageUS, productImageJP;
    // A category, not an ItemCode like `paymentType`, so it corresponds to
    // ProvidableItemData::category and cannot serve as a row key.
    ItemCategory paymentCategory{};
    int16_t buyCount = 0;  // how many times each player can use the offer
    std::string analyticsData;
    static void VisitFields(auto& visit) {
        using Self = DiamondStoreEventData;
        IAsset::VisitFields(visit);
        visit("diamondStoreCode", &Self::diamondStoreCode), visit("productImageKR", &Self::productImageKR);
        visit("productImageUS", &Self::productImageUS), visit("productImageJP", &Self::productImageJP);
        visit("paymentCategory", &Self::paymentCategory), visit("buyCount", &Self::buyCount);
        // The same ITiming members are called "sellStartAt" and "sellEndAt" in the product tables,
        // which is why ITiming leaves the names to each row type.
        visit("analyticsData", &Self::analyticsData), visit("startAt", &Self::timeStartAt);
        visit("endAt", &Self::timeEndAt);
    }
};

}
