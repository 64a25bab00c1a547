#pragma once
#include <string>

namespace velmorine {

// Formats a price in real money, such as "$9.99" or "₩12,000". If the price is 0, returns "free" in the player's
// language.
std::string FormatPrice(double price, const std::string& currencyCode);

}
