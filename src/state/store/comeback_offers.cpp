/*
 * Builds the offers for returning players, reading the package items once at construction and
 * registering the product image for download.
 */
#include "state/store/comeback_offers.h"

namespace velmorine {

ComebackOffer::ComebackOffer(const ComebackUserStoreData& data)
    : StoreProduct(data), PackageItems(PackageItem::Read(data.packageItem)) {
    AssetControl::AddDownloadPath(ProductImagePath());
}

WWWFile::DownloadPath ComebackOffer::ProductImagePath() const {
    return StoreImagePath(data, AssetPathControl::PATH_FOLDER_IMAGE_STORE_COMEBACK_USER);
}

}
