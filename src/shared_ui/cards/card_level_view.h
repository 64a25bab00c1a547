#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

class Card;

// A card's level beside it, and how far it is to the next one.
class CardLevelView : public View {
public:
    struct Param {
        std::string levelHeader;
        int level = 0, maxLevel = 0, exp = 0, maxExp = 0;  // exp: within the level, whose size is maxExp
        bool useNumber = true, isMaxLevel = false;
        std::string maxLevelString;                                                   // in place of numbers at the top
        int increaseLevel = 0, increaseExp = 0, increaseMaxExp = 0, materialExp = 0;  // what materials would bring
    };
    void Refresh(const Param& param);

    static void Fields(auto& f) {
        using T = CardLevelView;
        View::Fields(f), f("level", &T::level), f("number", &T::number, true), f("plus", &T::plus, true);
        f("expPlus", &T::expPlus, true), f("bar", &T::bar), f("riseBar", &T::riseBar);
    }

private:
    void ShowNumber(const Param& param);

    Ref<host::Text> level, number;
    Ref<host::Text> plus, expPlus;  // levels and experience to be gained
    Ref<host::Image> bar, riseBar;  // riseBar: as it would be after that
};

CardLevelView::Param GetCardLevelParam(const Card& card, int increaseLevel = 0);

}
