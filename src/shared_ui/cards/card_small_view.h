#pragma once
#include "shared_ui/cards/card_view.h"

namespace velmorine {

struct CardDesign;

// A small card, for lists and units.
class CardSmallView : public CardView {
public:
    struct Param : CardView::Param {
        bool isCover = false;  // darkened, because it is already selected
    };
    void Refresh(const Param& param);
    void GrayedCard(bool isCover);  // only darkens the images
    static void Fields(auto& field) { CardView::Fields(field); }
};

CardSmallView::Param GetCardSmallParam(const Card& card, bool isCover = false);
// For a card that the player doesn't have to own. It has no level.
CardSmallView::Param GetCardSmallParam(const CardDesign& design, CardGrade grade, bool useGrade, bool isCover = false);

}
