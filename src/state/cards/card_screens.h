#pragma once
#include "state/cards/card_choice.h"

namespace velmorine {

// Parameters that callers pass when they open one of the card screens. The comment next to each struct names its
// screen.

struct CardEquipParam {  // CardEquip: adds a card to its album's team
    CardRef selectedCard;
    CardRef equippedCard;  // the card to be replaced, or null
};
struct CardLevelupParam {  // for the screen CardLevelup
    CardRef selectedCard;
    CardList materialCards;
};
struct CardUpgradeParam {  // for the screen CardUpgrade
    CardRef selectedCard, materialCard;
};
struct CardSellParam {  // for the screen CardSell
    CardList sellCards;
};
struct CardThemeGuideParam {  // for the screen CardThemeGuide
    Album* album = nullptr;
};
struct RecommendedEquipParam {              // for the screen RecommendedEquip
    std::function<void(int attribute)> ok;  // called with the selected card attribute, or -1 for any attribute
};
struct RecommendedRegistParam {  // RecommendedRegist: which cards may be selected as material
    int grade = 0, level = 0;    // `grade`: maximum; `level`: 0 to allow only cards at level 1
    CardChoice::Filter attributes, members;
    std::function<void(const RecommendedRegistParam& chosen)> ok;
};

}
