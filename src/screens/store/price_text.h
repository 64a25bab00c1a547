#pragma once
#include <string>

namespace velmorine {

// Formats a price in real money, such as "$9.99" or "₩12,000". Returns "free" in the player's language if the price is
// 0.
std::string FormatPrice(double price, const std::string& currencyCode);

}
