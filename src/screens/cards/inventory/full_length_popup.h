#pragma once
#include "shell/popup/popup.h"
#include "state/cards/card_design.h"

namespace velmorine {

// A card as large as the screen, and its movie if it has one.
class FullLengthPopup : public Popup {
public:
    static constexpr auto layout = "Popup_FullLength";
    static void Open(const CardDesign& card);
};

}
