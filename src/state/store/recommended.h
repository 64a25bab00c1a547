#pragma once
#include "masterdata/tables/product.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/offers.h"
#include "state/store/store_product.h"

namespace velmorine {

// What the store recommends: packages, memberships and limited offers.
struct Recommended : StoreProduct<RecommendStoreData> {
    explicit Recommended(const RecommendStoreData& data);  // throws for what only other devices sell
    const std::vector<PackageItem> PackageItems;
    bool IsNewMark = false;  // the player has not seen it yet, or not at this price

    int BuyCount() const { return data.buyCount; }  // as often as a player can buy it; below 1: always
    bool IsPayCash() const { return data.isPayCash; }
    bool IsMembership() const { return data.isMembership; }
    int16_t ProductGroup() const { return data.productGroup; }
    ItemSellType SellType() const { return data.sellType; }
    int64_t TotalStock() const { return data.totalStock.value_or(0); }  // for all players together
    const std::string& ProductName() const { return LocaleControl::GetString(data.productName); }
    const std::string& Description() const { return LocaleControl::GetString(data.description); }
    int CardQuantity() const { return AssetControl::GetCardQuantity(PackageItems); }
    Term DisplayTerm() const { return TimeExtension::ToTerm(data, 0, 0); }
    bool IsDisplayed(DateTime now) const { return DisplayTerm().Contains(now); }
    WWWFile::DownloadPath ProductImagePath() const, ProductSmallImagePath() const;
};

class RecommendStoreDataWrapper : public TableView<RecommendStoreData, Recommended> {
public:
    static void Open();
    static Recommended* GetDataWithGroup(int16_t group);  // null if there is none
    static std::vector<int16_t> getmember();              // the memberships
    static std::vector<Recommended*> HideList();          // those that were not on sale when the list was renewed

    // New is what the player has not seen. StoreControl::IsNewMark tells whether there is any.
    static void CheckNewMark();  // also renews the list
    static void HideNewMark();   // he looks at them
    static void SaveSeen();      // and next time they are not new
};

}
