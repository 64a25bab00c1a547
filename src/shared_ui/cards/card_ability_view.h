#pragma once
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

class Card;

// A card's score and energy, and by how much they change.
class CardAbilityView : public View {
public:
    struct Param {
        int score = 0, scorePlus = 0, energy = 0, energyPlus = 0;
    };
    void Refresh(const Param& param);

    static void Fields(auto& f) {
        using T = CardAbilityView;
        View::Fields(f), f("score", &T::score), f("scorePlus", &T::scorePlus, true), f("energy", &T::energy);
        f("energyPlus", &T::energyPlus, true), f("plusColor", &T::plusColor), f("minusColor", &T::minusColor);
    }

private:
    void ShowChange(host::Text* label, int change) const;
    Ref<host::Text> score, scorePlus, energy, energyPlus;
    host::Color plusColor, minusColor;
};

CardAbilityView::Param GetCardAbilityParam(const Card* card, int scorePlus, int energyPlus);  // all 0 if `card` is null

}
