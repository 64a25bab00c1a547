#pragma once
#include "foundation/text/number_text.h"
#include "records/asset/enums.h"

namespace velmorine {

// Formats the quantity shown below a reward. Returns an empty string for packages and similar rewards.
inline std::string FormatRewardCount(IconType type, int quantity) {
    const bool isCounted = type == IconType::Normal || type == IconType::Card;
    return isCounted ? StringExtension::ToCommaSeparatedStringI(quantity) : "";
}

}
