#pragma once
#include "foundation/text/number_text.h"
#include "records/asset/enums.h"

namespace velmorine {

// Returns the quantity to show below a reward. For packages and similar rewards, it is empty.
inline std::string FormatRewardCount(IconType type, int quantity) {
    const bool isCounted = type == IconType::Normal || type == IconType::Card;
    return isCounted ? StringExtension::ToCommaSeparatedStringI(quantity) : "";
}

}
