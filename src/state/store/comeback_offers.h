#pragma once
#include "masterdata/tables/product.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/offers.h"
#include "state/store/store_product.h"

namespace velmorine {

// An offer for players who return after a long break.
struct ComebackOffer : StoreProduct<ComebackUserStoreData> {
    explicit ComebackOffer(const ComebackUserStoreData& data);
    const std::vector<PackageItem> PackageItems;

    int LimitedCount() const { return data.limitedCount; }  // purchase limit each time a player returns
    const std::string& DetailDescription() const { return LocaleControl::GetString(data.productDescription); }
    int CardQuantity() const { return AssetControl::GetCardQuantity(PackageItems); }
    WWWFile::DownloadPath ProductImagePath() const;
};

class ComebackUserStoreDataWrapper : public TableView<ComebackUserStoreData, ComebackOffer> {};

}
