#pragma once
#include "masterdata/tables/product.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/offers.h"
#include "state/store/store_product.h"

namespace velmorine {

// A product that the store recommends, such as a package or a membership.
struct RecommendedProduct : StoreProduct<RecommendStoreData> {
    explicit RecommendedProduct(const RecommendStoreData& data);  // throws if the product isn't sold on this device
    const std::vector<PackageItem> PackageItems;
    bool IsNewMark = false;  // set by CheckNewMark(), cleared by HideNewMark()

    int BuyCount() const { return data.buyCount; }  // purchase limit per player and sale period; unlimited if below 1
    bool IsPayCash() const { return data.isPayCash; }
    bool IsMembership() const { return data.isMembership; }
    int16_t ProductGroup() const { return data.productGroup; }
    ItemSellType SellType() const { return data.sellType; }
    int64_t TotalStock() const { return data.totalStock.value_or(0); }  // total stock for all players
    const std::string& ProductName() const { return LocaleControl::GetString(data.productName); }
    const std::string& Description() const { return LocaleControl::GetString(data.description); }
    int CardQuantity() const { return AssetControl::GetCardQuantity(PackageItems); }
    Term DisplayTerm() const { return TimeExtension::ToTerm(data, 0, 0); }
    bool IsDisplayed(DateTime now) const { return DisplayTerm().Contains(now); }
    WWWFile::DownloadPath ProductImagePath() const, ProductSmallImagePath() const;
};

class RecommendStoreDataWrapper : public TableView<RecommendStoreData, RecommendedProduct> {
public:
    static void Open();
    static RecommendedProduct* GetDataWithGroup(int16_t group);  // returns the first product in the group, or null
    static std::vector<int16_t> getmember();                     // returns the product codes of all memberships
    static std::vector<RecommendedProduct*> HideList();          // products not on sale as of the last list update

    // A product counts as new if its current price isn't among those last stored by SaveSeenPrices().
    static void CheckNewMark();    // updates the display list and the "new" marks
    static void HideNewMark();     // clears all "new" marks
    static void SaveSeenPrices();  // stores the prices of the displayed products
};

}
