/*
 * Turns a price and its currency code into display text, using a symbol for four currencies and
 * the code itself for others.
 */
#include "screens/store/price_text.h"

#include "basic/locale_control.h"
#include "foundation/text/number_text.h"

#include <fmt/format.h>

#include <cmath>

namespace velmorine {

std::string FormatPrice(double price, const std::string& currencyCode) {
    constexpr int freeTextId = 30410090;
    if (price <= 0) return LocaleControl::GetString(freeTextId);
    const std::string symbol = currencyCode == "USD"   ? "$"
                               : currencyCode == "EUR" ? "€"
                               : currencyCode == "KRW" ? "₩"
                               : currencyCode == "JPY" ? "¥"
                                                       : currencyCode + " ";
    // Whole amounts are shown without decimals and others with two, so 2.5 in CHF becomes "CHF
    // 2.50".
    const bool isWhole = price == std::floor(price);
    return symbol + (isWhole ? StringExtension::ToCommaSeparatedStringR(price, 3, 0) : fmt::format("{:.2f}", price));
}

}
