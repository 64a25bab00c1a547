#pragma once
#include "state/cards/card_choice.h"

namespace velmorine {

// Parameters for opening the card popups with PresenterFactory.

struct CardEquipParam {  // for PresenterFactory::Type::CardEquip, which adds a card to its album's team
    CardRef selectedCard;
    CardRef equippedCard;  // the card to be replaced, or null
};
struct CardLevelupParam {  // for PresenterFactory::Type::CardLevelup
    CardRef selectedCard;
    CardList materialCards;
};
struct CardUpgradeParam {  // for PresenterFactory::Type::CardUpgrade
    CardRef selectedCard, materialCard;
};
struct CardSellParam {  // for PresenterFactory::Type::CardSell
    CardList sellCards;
};
struct CardThemeGuideParam {  // for PresenterFactory::Type::CardThemeGuide
    Album* album = nullptr;
};
struct RecommendedEquipParam {              // for PresenterFactory::Type::RecommendedEquip
    std::function<void(int attribute)> ok;  // called with the selected card attribute, or -1 for any attribute
};
struct RecommendedRegistParam {  // for PresenterFactory::Type::RecommendedRegist: which cards to select as materials
    int grade = 0, level = 0;    // `grade`: largest allowed CardGrade value; `level`: 0 for level 1 only, otherwise any
    CardChoice::Filter attributes, members;
    std::function<void(const RecommendedRegistParam& chosen)> ok;
};

}
