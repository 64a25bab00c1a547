#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

// In which order the cards stand, and which of them. It keeps what the player has chosen (CardChoice).
class CardSortPopup : public Popup {
public:
    static constexpr auto layout = "Popup_CardSort";
    static Answer<Result> Ask();  // OK: something else is wanted
};

}
