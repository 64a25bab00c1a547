#pragma once
#include "state/cards/card_choice.h"

namespace velmorine {

// What the presenters of the card screens are opened with. OK means that it was done.

struct CardEquipParam {  // CardEquip: into the team of its album
    CardRef selectedCard;
    CardRef equippedCard;  // that gives way; null: nobody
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
    std::function<void(int attribute)> ok;  // -1: any
};
struct RecommendedRegistParam {  // RecommendedRegist: which cards may be used up
    int grade = 0, level = 0;    // the highest grade; with 0, only cards of the first level
    CardChoice::Filter attributes, members;
    std::function<void(const RecommendedRegistParam& chosen)> ok;
};

}
