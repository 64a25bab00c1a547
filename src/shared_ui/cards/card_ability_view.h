#pragma once
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

class Card;

// Shows a card's score and energy, and the changes to both.
class CardAbilityView : public View {
public:
    struct Param {
        int score = 0, scorePlus = 0, energy = 0, energyPlus = 0;
    };
    void Refresh(const Param& param);

    static void Fields(auto& field) {
        using T = CardAbilityView;
        View::Fields(field), field("score", &T::score), field("scorePlus", &T::scorePlus, true),
            field("energy", &T::energy);
        field("energyPlus", &T::energyPlus, true), field("plusColor", &T::plusColor),
            field("minusColor", &T::minusColor);
    }

private:
    void ShowChange(host::Text* label, int change) const;
    Ref<host::Text> score, scorePlus, energy, energyPlus;
    host::Color plusColor, minusColor;
};

CardAbilityView::Param GetCardAbilityParam(const Card* card, int scorePlus, int energyPlus);  // zeros if `card` is null

}
