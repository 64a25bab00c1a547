#pragma once
#include "foundation/text/number_text.h"
#include "records/asset/enums.h"

namespace velmorine {

// Formats a reward's quantity. Returns an empty string for types that are shown without a quantity.
inline std::string FormatRewardQuantity(IconType type, int quantity) {
    const bool showsQuantity = type == IconType::Normal || type == IconType::Card;
    return showsQuantity ? StringExtension::ToCommaSeparatedStringI(quantity) : "";
}

}
