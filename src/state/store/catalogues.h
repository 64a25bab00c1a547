#pragma once
#include "masterdata/tables/table_view.h"
#include "records/asset/stores.h"
#include "state/store/store_product.h"

namespace velmorine {

// What the tabs of the store sell, beside what it recommends (recommended.h). Each shows the DisplayList of its
// catalogue.

struct HeadphoneProduct : StoreProduct<HeadphoneStoreData> {
    explicit HeadphoneProduct(const HeadphoneStoreData& data);
    WWWFile::DownloadPath ProductImagePath() const;
};
class HeadphoneStoreDataWrapper : public TableView<HeadphoneStoreData, HeadphoneProduct> {};

struct RhythmPointProduct : StoreProduct<RhythmPointStoreData> {
    using StoreProduct::StoreProduct;
    const std::string& Desc() const;  // empty: none
};
class RhythmPointStoreDataWrapper : public TableView<RhythmPointStoreData, RhythmPointProduct> {};

struct RubyProduct : StoreProduct<RubyStoreData> {
    using StoreProduct::StoreProduct;
    int BackgroundType() const { return data.bgType; }
    bool IsInventoryMax() const { return data.inventoryMax; }  // sold also if there is no room for its cards
};
class RubyStoreDataWrapper : public TableView<RubyStoreData, RubyProduct> {};

// A better offer for a while, on something of the diamond tab.
struct DiamondEvent {
    explicit DiamondEvent(const DiamondStoreEventData& data);
    const DiamondStoreEventData& data;
    int PaymentCount = 0;  // bought already, as the server tells (StoreControl::GetPurchaseEvent)

    int16_t Code() const { return data.code; }
    int16_t DiamondStoreCode() const { return data.diamondStoreCode; }
    ItemCategory PaymentType() const { return data.paymentCategory; }
    int BuyCount() const { return data.buyCount; }  // as often as it can be bought
    const std::string& AnalyticsData() const { return data.analyticsData; }
    Term DisplayTerm() const { return TimeExtension::ToTerm(data, 5, -60); }
    bool IsValid(DateTime now) const { return DisplayTerm().Contains(now) && PaymentCount < BuyCount(); }
    bool IsGiven(DateTime now) const {  // the same for a gift, to the second: nobody has to pay before its end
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
    DiamondEvent* EventAt(DateTime now) const;  // the first that is on for him; null: none
    bool IsEvent(DateTime now) const { return EventAt(now); }
    bool IsTaken(DateTime now) const { return Price() <= 0 && !IsEvent(now); }  // a gift that he has had
    WWWFile::DownloadPath ProductImagePath() const;
};
class DiamondStoreDataWrapper : public TableView<DiamondStoreData, DiamondProduct> {
public:
    static bool IsUpdateDisplayList();  // also when an event has begun or ended
};

struct CardPackProduct : StoreProduct<CardStoreData> {
    explicit CardPackProduct(const CardStoreData& data);
    int GroupNumber() const { return data.group; }
    int Order() const { return data.group * 65536 + data.index; }
    IconCode IconNumber() const { return data.icon; }
    const std::string& Description() const { return LocaleControl::GetString(data.description); }
    bool IsViewRemaining() const { return DisplayTerm().IsValid(); }  // it is not sold for ever
    WWWFile::DownloadPath GetIconPath() const;
    WWWFile::DownloadPath ProductImagePath() const;
};
class CardStoreDataWrapper : public TableView<CardStoreData, CardPackProduct> {
public:
    // Packs of one group share a cell of the list: by group, what is on sale of it, in order.
    static std::map<int, std::vector<Data*>> GroupItemList();
    static std::vector<Data*> GetGroupIndexForList(size_t position);  // of the cells; empty: there is none
};

}
