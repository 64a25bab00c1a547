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
        using Self = CardAbilityView;
        View::VisitFields(visit), visit("score", &Self::score), visit("scorePlus", &Self::scorePlus, true),
            visit("energy", &Self::energy);
        visit("energyPlus", &Self::energyPlus, true), visit("plusColor", &Self::plusColor);
        visit("minusColor", &Self::minusColor);
    }

private:
    void ShowChange(host::Text* label, int change) const;
    Ref<host::Text> score, scorePlus, energy, energyPlus;
    host::Color plusColor, minusColor;
};

CardAbilityView::Param GetCardAbilityParam(const Card* card, int scorePlus, int energyPlus);  // zeros if `card` is null

}
