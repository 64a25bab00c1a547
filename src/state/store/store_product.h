#pragma once
#include "basic/asset_path_control.h"
#include "basic/locale_control.h"
#include "foundation/time/time_extension.h"
#include "masterdata/asset_control.h"

namespace velmorine {

// Returns the product's image in the player's language. If there is none, the path counts as missing
// (AssetPathControl::IsMissing).
template <class Row>
WWWFile::DownloadPath StoreImagePath(const Row& row, const std::string& folder, const char* suffix = "") {
    using Paths = AssetPathControl;
    return Paths::ToImagePath(Paths::SelectByLanguage(row.productImageKR, row.productImageJP, row.productImageUS),
                              folder, std::to_string(row.code), Paths::LanguageSuffix() + std::string(suffix));
}

// Base class for the products of all stores. A getter only compiles if the table has the matching column.
template <class Row> struct StoreProduct {
    explicit StoreProduct(const Row& data) : data(data) {}
    const Row& data;

    int16_t Code() const { return data.code; }
    int Index() const { return data.index; }
    int Quantity() const { return data.quantity; }
    int BonusQuantity() const { return data.bonusQuantity; }
    auto Price() const { return data.price; }
    int TagIcon() const { return data.tagIcon; }
    int EffectIndex() const { return data.effect; }  // 0 if the product has no effect; otherwise counted from 1
    const std::string& EventCode() const { return data.eventCode; }
    const std::string& AnalyticsData() const { return data.analyticsData; }
    double AnalyticsPrice() const { return data.analyticsPrice; }
    ItemCategory PaymentType() const { return AssetControl::GetItemCategory(data.paymentType); }

    // Only for tables whose products can be sold for real money; the others lack these columns.
    const std::string& Sku() const { return data.sku; }
    const std::string& CurrencyCode() const { return data.currencyCode; }

    Term DisplayTerm() const { return TimeExtension::ToTerm(data, 5, -5); }
    bool IsDisplayed(DateTime now) const { return DisplayTerm().Contains(now); }
    bool IsTimeLimit() const { return DisplayTerm().EndAt() != DateTime::MaxValue; }
};

}
