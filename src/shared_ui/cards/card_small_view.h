#pragma once
#include "shared_ui/cards/card_view.h"

namespace velmorine {

// A card as small as it stands in lists and units.
class CardSmallView : public CardView {
public:
    struct Param : CardView::Param {
        bool isCover = false;  // it can't be chosen now
    };
    void Refresh(const Param& param);
    static void Fields(auto& f) { CardView::Fields(f); }
};

CardSmallView::Param GetCardSmallParam(const Card& card, bool isCover = false);

}
