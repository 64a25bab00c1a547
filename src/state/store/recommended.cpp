/*
 * Manages the recommended products and their "new" marks. The constructor filters out products for
 * other devices and registers image downloads, and the lookup functions search the whole table,
 * including products that aren't on sale. For the marks, CheckNewMark() compares current prices
 * with those in a cache file that SaveSeenPrices() writes, then updates the products and the
 * store's badge.
 */
#include "state/store/recommended.h"

#include "basic/version_control.h"
#include "foundation/file/file_control.h"
#include "state/store/store_control.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <stdexcept>

namespace velmorine {

RecommendedProduct::RecommendedProduct(const RecommendStoreData& data)
    : StoreProduct(data), PackageItems(PackageItem::Read(data.packageItem)) {
    // Only cash products are tied to a device; those sold for in-game currency ignore the device
    // column. Throwing before the next step keeps images of rejected products out of the
    // downloads.
    if (data.isPayCash && data.targetDevice != VersionControl::TargetDevice)
        throw std::invalid_argument("only sold on other devices");
    AssetControl::AddDownloadPath(ProductImagePath()), AssetControl::AddDownloadPath(ProductSmallImagePath());
}

WWWFile::DownloadPath RecommendedProduct::ProductImagePath() const {
    return StoreImagePath(data, AssetPathControl::PATH_FOLDER_IMAGE_STORE_RECOMMNEND, "_l");
}
WWWFile::DownloadPath RecommendedProduct::ProductSmallImagePath() const {
    using Paths = AssetPathControl;
    // StoreImagePath() can't be used here, because it reads the columns of the large image.
    return Paths::ToImagePath(
        Paths::SelectByLanguage(data.productSmallImageKR, data.productSmallImageJP, data.productSmallImageUS),
        Paths::PATH_FOLDER_IMAGE_STORE_RECOMMNEND, std::to_string(data.code),
        Paths::LanguageSuffix() + std::string("_s"));
}

RecommendedProduct* RecommendStoreDataWrapper::GetDataWithGroup(int16_t group) {
    const auto found = std::ranges::find(Map(), group, &RecommendedProduct::ProductGroup);
    return found == Map().end() ? nullptr : &*found;
}

std::vector<int16_t> RecommendStoreDataWrapper::getmember() {
    std::vector<int16_t> codes;
    for (const RecommendedProduct& product : Map())
        if (product.IsMembership()) codes.push_back(product.Code());
    return codes;
}

// Compares against the time of the last list update rather than the current time, so that the
// result fits the display list even if a sale has ended since.
std::vector<RecommendedProduct*> RecommendStoreDataWrapper::HideList() {
    std::vector<RecommendedProduct*> hiddenProducts;
    for (RecommendedProduct& product : Map())
        if (!product.IsDisplayed(LastUpdateTime())) hiddenProducts.push_back(&product);
    return hiddenProducts;
}

// Loads the prices stored by SaveSeenPrices(), keyed by product code. Products without an entry or with a different
// price count as new.
static nlohmann::json LoadSeenPrices() {
    const std::string path = AssetPathControl::STORE_CACHE_PATH;
    const auto text = FileControl::Exists(path) ? FileControl::ReadAllText(path) : std::nullopt;
    // A missing or damaged file isn't an error: parsing yields something other than an object,
    // which is replaced by an empty one, so every displayed product counts as new.
    auto prices = nlohmann::json::parse(text.value_or(""), nullptr, /*allowExceptions=*/false);
    return prices.is_object() ? prices : nlohmann::json::object();
}

void RecommendStoreDataWrapper::Open() {
    TableView::Open();
    CheckNewMark();
}

void RecommendStoreDataWrapper::CheckNewMark() {
    UpdateDisplayList();
    if (DisplayList().empty()) return;
    const nlohmann::json seenPrices = LoadSeenPrices();
    bool isAnyNew = false;
    for (RecommendedProduct* product : DisplayList()) {
        const auto seenPrice = seenPrices.find(std::to_string(product->Code()));
        // A stored price of 500 and a current price of 400 make the product new again; an
        // unchanged 500 doesn't.
        const bool isNew = seenPrice == seenPrices.end() || *seenPrice != product->Price();
        // The product keeps a mark from an earlier check until HideNewMark(), while the badge only
        // reflects this check.
        product->IsNewMark |= isNew, isAnyNew |= isNew;
    }
    StoreControl::IsNewMark.Set(isAnyNew);
}

void RecommendStoreDataWrapper::HideNewMark() {
    // Covers the whole table, because a marked product may have left the display list.
    for (RecommendedProduct& product : Map()) product.IsNewMark = false;
    if (IsOpened()) StoreControl::IsNewMark.Set(false);
}

void RecommendStoreDataWrapper::SaveSeenPrices() {
    // Starts from an empty object, so products that aren't displayed lose their entry and count as
    // new if they return.
    auto prices = nlohmann::json::object();
    for (const RecommendedProduct* product : DisplayList()) prices[std::to_string(product->Code())] = product->Price();
    if (IsOpened()) FileControl::WriteAllText(AssetPathControl::STORE_CACHE_PATH, prices.dump());
}

}
