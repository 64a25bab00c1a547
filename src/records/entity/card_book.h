#pragma once
#include <cstdint>
#include <vector>

namespace velmorine {

// How many card book benefits (voices, photos and movies) there are for an artist's cards.
struct CardBookBenefitEntity {
    int16_t artistID = 0;
    int32_t unlockNum = 0, benefitNum = 0;  // unlocked and total number of benefits
    static void VisitFields(auto& visit) {
        using Self = CardBookBenefitEntity;
        visit("artistID", &Self::artistID), visit("unlockNum", &Self::unlockNum);
        visit("benefitNum", &Self::benefitNum);
    }
};

struct CardBookDetailEntity {
    struct History {  // the highest grade and level that a player has ever reached with a card
        int16_t cardID = 0, max_grade = 0, level = 0;
        static void VisitFields(auto& visit) {
            visit("cardID", &History::cardID), visit("max_grade", &History::max_grade), visit("level", &History::level);
        }
    };

    std::vector<int16_t> benefitID;  // codes of the unlocked benefits
    std::vector<History> cardHistory;
    static void VisitFields(auto& visit) {
        visit("benefitID", &CardBookDetailEntity::benefitID), visit("cardHistory", &CardBookDetailEntity::cardHistory);
    }
};

}
