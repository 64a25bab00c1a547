#pragma once
#include <string>

namespace velmorine {

// Formats a real-money price, such as "$9.99" or "₩12,000". A price of 0 becomes "free" in the player's language.
std::string FormatPrice(double price, const std::string& currencyCode);

}
