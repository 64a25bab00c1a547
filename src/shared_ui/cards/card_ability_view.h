#pragma once
#include "shell/view.h"

namespace velmorine {

class Card;

// A card's score and energy, and what changes about them.
class CardAbilityView : public View {
public:
    struct Param {
        int score = 0, scorePlus = 0, energy = 0, energyPlus = 0;
    };
};

CardAbilityView::Param GetCardAbilityParam(const Card* card, int scorePlus, int energyPlus);  // null: all are 0

}
