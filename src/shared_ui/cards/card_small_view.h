#pragma once
#include "shared_ui/cards/card_view.h"

namespace velmorine {

struct CardDesign;

class CardSmallView : public CardView {
public:
    struct Param : CardView::Param {
        bool isCover = false;  // darkens the card, for example because it is selected
    };
    void Refresh(const Param& param);
    void GrayedCard(bool isCover);  // darkens the card's images if `isCover` is true
    static void VisitFields(auto& visit) { CardView::VisitFields(visit); }
};

CardSmallView::Param GetCardSmallParam(const Card& card, bool isCover = false);
// For cards that the player may not own, so no level is shown.
CardSmallView::Param GetCardSmallParam(const CardDesign& design, CardGrade grade, bool useGrade, bool isCover = false);

}
