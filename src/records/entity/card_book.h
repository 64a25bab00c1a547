#pragma once
#include <cstdint>
#include <vector>

namespace velmorine {

// The benefits of an artist's cards in the card book.
struct CardBookBenefitEntity {
    int16_t artistID = 0;
    int32_t unlockNum = 0, benefitNum = 0;  // how many are unlocked, and of how many
    static void Fields(auto& f) {
        using T = CardBookBenefitEntity;
        f("artistID", &T::artistID), f("unlockNum", &T::unlockNum), f("benefitNum", &T::benefitNum);
    }
};

struct CardBookDetailEntity {
    struct History {  // the best that the account has had of a card
        int16_t cardID = 0, max_grade = 0, level = 0;
        static void Fields(auto& f) {
            f("cardID", &History::cardID), f("max_grade", &History::max_grade), f("level", &History::level);
        }
    };

    std::vector<int16_t> benefitID;  // the unlocked ones
    std::vector<History> cardHistory;
    static void Fields(auto& f) {
        f("benefitID", &CardBookDetailEntity::benefitID), f("cardHistory", &CardBookDetailEntity::cardHistory);
    }
};

}
