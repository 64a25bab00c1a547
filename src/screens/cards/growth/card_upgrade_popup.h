#pragma once
#include "screens/cards/growth/card_growth_popup.h"

namespace velmorine {

// Asks the player to confirm a card's upgrade to the next grade, which uses up a second copy of the card. Then animates
// the upgrade.
class CardUpgradePopup : public CardGrowthPopup {
public:
    static constexpr auto layout = "Popup_Card_Upgrade";
    struct Param : CardGrowthPopup::Param {
        CardLargeView::Param cardParam, materialParam;
        std::string skillText, skillInfoText;
    };
    void RefreshResult(const CardLargeView::Param& cardParam, const CardLevelView::Param& levelParam,
                       const CardAbilityView::Param& abilityParam, const std::string& skillInfo);
    static void VisitFields(auto& visit) {
        using Self = CardUpgradePopup;
        CardGrowthPopup::VisitFields(visit), visit("card", &Self::card), visit("material", &Self::material),
            visit("skillText", &Self::skillText);
        visit("skillInfoText", &Self::skillInfoText);
    }

private:
    void OnPopupDidStart() override;
    void OnEvent(int eventIndex) override;  // `eventIndex`: 0 shows the upgraded card, 1 plays a sound
    host::Routine OnTask(CardGrade grade);

    Ref<CardLargeView> card, material;
    Ref<host::Text> skillText, skillInfoText;
};

}
