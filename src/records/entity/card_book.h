#pragma once
#include <cstdint>
#include <vector>

namespace velmorine {

// The number of card book benefits (voices, photos and movies) for an artist's cards.
struct CardBookBenefitEntity {
    int16_t artistID = 0;
    int32_t unlockNum = 0, benefitNum = 0;  // unlocked and total number of benefits
    static void Fields(auto& field) {
        using T = CardBookBenefitEntity;
        field("artistID", &T::artistID), field("unlockNum", &T::unlockNum), field("benefitNum", &T::benefitNum);
    }
};

struct CardBookDetailEntity {
    struct History {  // the best grade and level that the player has reached with a card
        int16_t cardID = 0, max_grade = 0, level = 0;
        static void Fields(auto& field) {
            field("cardID", &History::cardID), field("max_grade", &History::max_grade), field("level", &History::level);
        }
    };

    std::vector<int16_t> benefitID;  // unlocked benefits
    std::vector<History> cardHistory;
    static void Fields(auto& field) {
        field("benefitID", &CardBookDetailEntity::benefitID), field("cardHistory", &CardBookDetailEntity::cardHistory);
    }
};

}
