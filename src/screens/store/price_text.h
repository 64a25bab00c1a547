#pragma once
#include <string>

namespace velmorine {

// A price in real money as the player's shop would write it: "$9.99", "₩12,000". What costs nothing says so.
std::string PriceText(double price, const std::string& currencyCode);

}
