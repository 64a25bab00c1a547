#pragma once
#include "foundation/text/number_text.h"
#include "records/asset/enums.h"

namespace velmorine {

// Formats the quantity shown below a reward. Only rewards of the types Normal and Card show a quantity. For all others,
// returns an empty string.
inline std::string FormatRewardCount(IconType type, int quantity) {
    const bool isCounted = type == IconType::Normal || type == IconType::Card;
    return isCounted ? StringExtension::ToCommaSeparatedStringI(quantity) : "";
}

}
