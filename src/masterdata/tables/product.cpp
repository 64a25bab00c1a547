/*
 * Resolves the item codes in packages and products into categories, names and profile pictures.
 * The views look these up in other tables when needed, so those tables must be open by then.
 */
#include "masterdata/tables/product.h"

#include "masterdata/asset_control.h"
#include "masterdata/tables/profiles.h"
#include "records/asset/reference.h"

#include <fmt/core.h>

namespace velmorine {

// The category is looked up once here and then stored, unlike in Product::ItemType().
PackageItem::PackageItem(const PackageEntry& entry)
    : ItemType(AssetControl::GetItemCategory(entry.item)), BasicQuantity(entry.quantity), BonusQuantity(entry.bonus) {}

std::string PackageItem::ToString() const {
    return fmt::format("[PackageItem: ItemType={}, BasicQuantity={}, BonusQuantity={}, Quantity={}]", int(ItemType),
                       BasicQuantity, BonusQuantity, Quantity());
}

std::vector<PackageItem> PackageItem::Read(const PackageList& list) {
    std::vector<PackageItem> items;
    for (auto& entry : ReadPackage(list)) items.emplace_back(entry);
    return items;
}

ItemCategory Product::ItemType() const { return AssetControl::GetItemCategory(product.item); }
const std::string& Product::ItemName() const { return LocaleControl::GetString(product.itemName); }

Profile* Product::ProfileData() const {
    // The product only has an item code. The item's row tells whether it is a profile and, in
    // selectedCode, which one.
    const auto* item = network::Storage<int64_t, ProvidableItemData>::TryFind(product.item);
    return item && item->category == ItemCategory::Profile ? ProfileDataWrapper::GetData(item->selectedCode) : nullptr;
}

}
