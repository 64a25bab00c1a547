#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

class Card;

// Shows a card's level and its progress towards the next one.
class CardLevelView : public View {
public:
    struct Param {
        std::string levelHeader;
        // The card has `exp` of the `maxExp` experience points needed for the next level.
        int level = 0, maxLevel = 0, exp = 0, maxExp = 0;
        bool useNumber = true, isMaxLevel = false;
        std::string maxLevelString;  // shown instead of the experience points if `isMaxLevel` is true
        // Effect of a level-up with the selected materials: levels gained, resulting `exp` and `maxExp`, and points
        // gained.
        int increaseLevel = 0, increaseExp = 0, increaseMaxExp = 0, materialExp = 0;
    };
    void Refresh(const Param& param);

    static void VisitFields(auto& visit) {
        using Self = CardLevelView;
        View::VisitFields(visit), visit("level", &Self::level), visit("number", &Self::number, true),
            visit("plus", &Self::plus, true);
        visit("expPlus", &Self::expPlus, true), visit("bar", &Self::bar), visit("riseBar", &Self::riseBar);
    }

private:
    void ShowExpNumber(const Param& param);

    Ref<host::Text> level, number;
    Ref<host::Text> plus, expPlus;  // levels and points gained from materials
    Ref<host::Image> bar, riseBar;  // `riseBar` previews the progress with the selected materials
};

CardLevelView::Param GetCardLevelParam(const Card& card, int increaseLevel = 0);

}
