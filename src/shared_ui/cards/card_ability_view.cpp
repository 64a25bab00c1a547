/*
 * Writes a card's score and energy, each with an optional signed and coloured label for its
 * change.
 */
#include "shared_ui/cards/card_ability_view.h"

#include "foundation/text/number_text.h"
#include "state/cards/card.h"

namespace velmorine {

using StringExtension::ToCommaSeparatedStringI;

void CardAbilityView::Refresh(const Param& param) {
    score->text = ToCommaSeparatedStringI(param.score), energy->text = ToCommaSeparatedStringI(param.energy);
    ShowChange(scorePlus, param.scorePlus), ShowChange(energyPlus, param.energyPlus);
}

void CardAbilityView::ShowChange(host::Text* label, int change) const {
    // Layouts without labels for changes pass null here.
    if (!label) return;
    label->object().SetActive(change != 0);
    // The prefix supplies the sign, so std::abs removes the number's own: -250 becomes "-  250" in
    // minusColor. A change of 0 also sets the text, but its label is hidden.
    label->text = (change < 0 ? "-  " : "+  ") + ToCommaSeparatedStringI(std::abs(change));
    label->color = change < 0 ? minusColor : plusColor;
}

CardAbilityView::Param GetCardAbilityParam(const Card* card, int scorePlus, int energyPlus) {
    if (!card) return {};
    return {.score = card->SumScore(), .scorePlus = scorePlus, .energy = card->SumEnergy(), .energyPlus = energyPlus};
}

}
