#pragma once
#include "shared_ui/cards/card_view.h"

namespace velmorine {

struct CardDesign;

// A card as small as it stands in lists and units.
class CardSmallView : public CardView {
public:
    struct Param : CardView::Param {
        bool isCover = false;  // it can't be chosen now
    };
    void Refresh(const Param& param);
    void GrayedCard(bool isCover);  // its pictures alone
    static void Fields(auto& f) { CardView::Fields(f); }
};

CardSmallView::Param GetCardSmallParam(const Card& card, bool isCover = false);
// Of a card that nobody needs to own: it has no level.
CardSmallView::Param GetCardSmallParam(const CardDesign& design, CardGrade grade, bool useGrade, bool isCover = false);

}
