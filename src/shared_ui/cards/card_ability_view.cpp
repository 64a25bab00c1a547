#include "shared_ui/cards/card_ability_view.h"

#include "state/cards/card.h"

namespace velmorine {

void CardAbilityView::Refresh(const Param& param) {
    score->text = std::to_string(param.score), energy->text = std::to_string(param.energy);
    ShowChange(scorePlus, param.scorePlus), ShowChange(energyPlus, param.energyPlus);
}

void CardAbilityView::ShowChange(host::Text* text, int change) const {
    if (!text) return;
    text->object().SetActive(change != 0);
    text->text = (change < 0 ? "-  " : "+  ") + std::to_string(std::abs(change));
    text->color = change < 0 ? minusColor : plusColor;
}

CardAbilityView::Param GetCardAbilityParam(const Card* card, int scorePlus, int energyPlus) {
    if (!card) return {};
    return {.score = card->SumScore(), .scorePlus = scorePlus, .energy = card->SumEnergy(), .energyPlus = energyPlus};
}

}
