#pragma once
#include "state/cards/card_choice.h"

namespace velmorine {

// Presenter parameters for the card screens.

struct CardEquipParam {  // CardEquip: adds a card to its album's team
    CardRef selectedCard;
    CardRef equippedCard;  // the card to be replaced, or null
};
struct CardLevelupParam {  // CardLevelup
    CardRef selectedCard;
    CardList materialCards;
};
struct CardUpgradeParam {  // CardUpgrade
    CardRef selectedCard, materialCard;
};
struct CardSellParam {  // CardSell
    CardList sellCards;
};
struct CardThemeGuideParam {  // CardThemeGuide
    Album* album = nullptr;
};
struct RecommendedEquipParam {              // RecommendedEquip
    std::function<void(int attribute)> ok;  // -1 for any attribute
};
struct RecommendedRegistParam {  // RecommendedRegist: which cards may be selected as material
    int grade = 0, level = 0;    // `grade`: maximum; `level`: 0 to allow only cards at level 1
    CardChoice::Filter attributes, members;
    std::function<void(const RecommendedRegistParam& chosen)> ok;
};

}
