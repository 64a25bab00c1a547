#pragma once
#include "masterdata/tables/table_view.h"
#include "records/asset/stores.h"
#include "state/store/store_product.h"

namespace velmorine {

// The products in each tab of the store, except for recommended ones (recommended.h). A tab shows the DisplayList of
// its catalogue.

struct HeadphoneProduct : StoreProduct<HeadphoneStoreData> {
    explicit HeadphoneProduct(const HeadphoneStoreData& data);
    WWWFile::DownloadPath ProductImagePath() const;
};
class HeadphoneStoreDataWrapper : public TableView<HeadphoneStoreData, HeadphoneProduct> {};

struct RhythmPointProduct : StoreProduct<RhythmPointStoreData> {
    using StoreProduct::StoreProduct;
    const std::string& Desc() const;  // may be empty
};
class RhythmPointStoreDataWrapper : public TableView<RhythmPointStoreData, RhythmPointProduct> {};

struct RubyProduct : StoreProduct<RubyStoreData> {
    using StoreProduct::StoreProduct;
    int BackgroundType() const { return data.bgType; }
    bool IsInventoryMax() const { return data.inventoryMax; }  // can be bought even if the card inventory is full
};
class RubyStoreDataWrapper : public TableView<RubyStoreData, RubyProduct> {};

// A temporary special offer for a product in the diamond tab.
struct DiamondEvent {
    explicit DiamondEvent(const DiamondStoreEventData& data);
    const DiamondStoreEventData& data;
    int PaymentCount = 0;  // purchases so far; loaded by StoreControl::GetPurchaseEvent()

    int16_t Code() const { return data.code; }
    int16_t DiamondStoreCode() const { return data.diamondStoreCode; }
    ItemCategory PaymentType() const { return data.paymentCategory; }
    int BuyCount() const { return data.buyCount; }  // maximum number of purchases
    const std::string& AnalyticsData() const { return data.analyticsData; }
    Term DisplayTerm() const { return TimeExtension::ToTerm(data, 5, -60); }
    bool IsValid(DateTime now) const { return DisplayTerm().Contains(now) && PaymentCount < BuyCount(); }
    // For offers on free products: whether the offer is available. Offers for paid products end a minute earlier.
    bool IsFreeNow(DateTime now) const {
        return TimeExtension::ToTerm(data, 0, 0).Contains(now) && PaymentCount < BuyCount();
    }
    WWWFile::DownloadPath ProductImagePath() const;
};
class DiamondStoreEventDataWrapper : public TableView<DiamondStoreEventData, DiamondEvent> {
public:
    static std::vector<Data*> FindWithDiamondCode(int16_t diamondCode);
};

struct DiamondProduct : StoreProduct<DiamondStoreData> {
    explicit DiamondProduct(const DiamondStoreData& data);
    Device TargetDevice() const { return data.targetDevice; }
    std::vector<DiamondEvent*> Events() const { return DiamondStoreEventDataWrapper::FindWithDiamondCode(data.code); }
    // The first offer that the player can use at the time `now`; null if there is none.
    DiamondEvent* FindActiveEvent(DateTime now) const;
    bool IsEvent(DateTime now) const { return FindActiveEvent(now); }
    // Whether this is a free product that isn't available now, for example because the player has already claimed it.
    bool IsClaimed(DateTime now) const { return Price() <= 0 && !IsEvent(now); }
    WWWFile::DownloadPath ProductImagePath() const;
};
class DiamondStoreDataWrapper : public TableView<DiamondStoreData, DiamondProduct> {
public:
    // Whether the list is outdated, for example because an event has started or ended.
    static bool IsUpdateDisplayList();
};

struct CardPackProduct : StoreProduct<CardStoreData> {
    explicit CardPackProduct(const CardStoreData& data);
    int GroupNumber() const { return data.group; }
    int Order() const { return data.group * 65536 + data.index; }
    IconCode IconNumber() const { return data.icon; }
    const std::string& Description() const { return LocaleControl::GetString(data.description); }
    // Whether the pack's sale has a start or an end.
    bool IsViewRemaining() const { return DisplayTerm().IsValid(); }
    WWWFile::DownloadPath GetIconPath() const;
    WWWFile::DownloadPath ProductImagePath() const;
};
class CardStoreDataWrapper : public TableView<CardStoreData, CardPackProduct> {
public:
    // Returns the packs on sale, keyed by group. The packs of a group share a cell in the store.
    static std::map<int, std::vector<Data*>> GroupItemList();
    static std::vector<Data*> GetGroupIndexForList(size_t position);  // the packs in the cell at `position`, if any
};

}
