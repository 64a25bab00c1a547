#pragma once
#include "shell/view.h"

namespace velmorine {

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
};

}
