#pragma once
#include "records/asset/lists.h"
#include "records/enums.h"

#include <string>

namespace velmorine {

struct Profile;

struct PackageItem {
    explicit PackageItem(const PackageEntry& entry);
    ItemCategory ItemType;
    int32_t BasicQuantity, BonusQuantity;
    int32_t Quantity() const { return BasicQuantity + BonusQuantity; }
    std::string ToString() const;  // for debugging
    static std::vector<PackageItem> Read(const PackageList& list);
};

// Base class for views of table rows that contain a product, such as a reward.
struct Product {
    explicit Product(const IProduct& product) : product(product) {}
    const IProduct& product;

    ItemCategory ItemType() const;
    int32_t Quantity() const { return product.quantity; }
    const std::string& ItemName() const;
    Profile* ProfileData() const;  // null unless the product is a profile picture
};

}
