#pragma once
#include "records/asset/lists.h"
#include "records/enums.h"

#include <string>

namespace velmorine {

struct Profile;

// One line of a package.
struct PackageItem {
    explicit PackageItem(const PackageEntry& entry);
    ItemCategory ItemType;
    int32_t BasicQuantity, BonusQuantity;
    int32_t Quantity() const { return BasicQuantity + BonusQuantity; }
    std::string ToString() const;  // for logs
    static std::vector<PackageItem> Read(const PackageList& list);
};

// A reward, as many rows promise one: their Data have this as their base.
struct Product {
    explicit Product(const IProduct& product) : product(product) {}
    const IProduct& product;

    ItemCategory ItemType() const;
    int32_t Quantity() const { return product.quantity; }
    const std::string& ItemName() const;
    Profile* ProfileData() const;  // the picture, if it is one
};

}
