#pragma once
#include "foundation/text/number_text.h"
#include "records/asset/enums.h"

namespace velmorine {

// The number below a reward. Packages and similar rewards have none.
inline std::string RewardCount(IconType type, int quantity) {
    const bool isCounted = type == IconType::Normal || type == IconType::Card;
    return isCounted ? StringExtension::ToCommaSeparatedStringI(quantity) : "";
}

}
