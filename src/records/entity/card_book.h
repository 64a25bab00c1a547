#pragma once
#include <cstdint>
#include <vector>

namespace velmorine {

// The card book benefits of an artist's cards.
struct CardBookBenefitEntity {
    int16_t artistID = 0;
    int32_t unlockNum = 0, benefitNum = 0;  // number of unlocked benefits, and total number
    static void Fields(auto& f) {
        using T = CardBookBenefitEntity;
        f("artistID", &T::artistID), f("unlockNum", &T::unlockNum), f("benefitNum", &T::benefitNum);
    }
};

struct CardBookDetailEntity {
    struct History {  // the best grade and level that the player has reached with a card
        int16_t cardID = 0, max_grade = 0, level = 0;
        static void Fields(auto& f) {
            f("cardID", &History::cardID), f("max_grade", &History::max_grade), f("level", &History::level);
        }
    };

    std::vector<int16_t> benefitID;  // unlocked benefits
    std::vector<History> cardHistory;
    static void Fields(auto& f) {
        f("benefitID", &CardBookDetailEntity::benefitID), f("cardHistory", &CardBookDetailEntity::cardHistory);
    }
};

}
