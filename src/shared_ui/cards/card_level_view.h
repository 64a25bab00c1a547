#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "shell/view.h"

namespace velmorine {

class Card;

// A card's level, and the progress towards the next one.
class CardLevelView : public View {
public:
    struct Param {
        std::string levelHeader;
        int level = 0, maxLevel = 0, exp = 0, maxExp = 0;  // `exp` points towards the next level, which takes `maxExp`
        bool useNumber = true, isMaxLevel = false;
        std::string maxLevelString;  // shown at the maximum level
        // With the selected materials: the levels gained, the new `exp` and `maxExp`, and the points gained.
        int increaseLevel = 0, increaseExp = 0, increaseMaxExp = 0, materialExp = 0;
    };
    void Refresh(const Param& param);

    static void Fields(auto& field) {
        using T = CardLevelView;
        View::Fields(field), field("level", &T::level), field("number", &T::number, true),
            field("plus", &T::plus, true);
        field("expPlus", &T::expPlus, true), field("bar", &T::bar), field("riseBar", &T::riseBar);
    }

private:
    void ShowNumber(const Param& param);

    Ref<host::Text> level, number;
    Ref<host::Text> plus, expPlus;  // gains from materials
    Ref<host::Image> bar, riseBar;  // `riseBar` shows the progress after these gains
};

CardLevelView::Param GetCardLevelParam(const Card& card, int increaseLevel = 0);

}
