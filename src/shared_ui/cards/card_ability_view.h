#pragma once
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

class Card;

// Shows a card's score and energy, and any change or bonus to each.
class CardAbilityView : public View {
public:
    struct Param {
        int score = 0, scorePlus = 0, energy = 0, energyPlus = 0;
    };
    void Refresh(const Param& param);

    static void VisitFields(auto& visit) {
        using T = CardAbilityView;
        View::VisitFields(visit), visit("score", &T::score), visit("scorePlus", &T::scorePlus, true),
            visit("energy", &T::energy);
        visit("energyPlus", &T::energyPlus, true), visit("plusColor", &T::plusColor),
            visit("minusColor", &T::minusColor);
    }

private:
    void ShowChange(host::Text* label, int change) const;
    Ref<host::Text> score, scorePlus, energy, energyPlus;
    host::Color plusColor, minusColor;
};

CardAbilityView::Param GetCardAbilityParam(const Card* card, int scorePlus, int energyPlus);  // zeros if `card` is null

}
