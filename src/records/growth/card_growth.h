#pragma once
#include "records/asset/cards.h"
#include "records/entity/cards.h"

#include <optional>
#include <unordered_map>
#include <vector>

namespace velmorine {

enum class CardIntensifyType : int32_t { GOOD, PERFECT, SUPER_PERFECT };

// Rules for levelling up and upgrading cards, shared by the game and the server.
namespace growth {

// Looks up the stats of cards, either by level or by total experience. Stores pointers to the rows, which must stay
// valid.
class GrowthCurves {
public:
    GrowthCurves() = default;
    explicit GrowthCurves(const auto& rows) {
        for (const CardBalanceData& row : rows) Add(row);
    }
    void Add(const CardBalanceData& row);
    // These functions return null if there is no matching row.
    const CardBalanceData* Find(int16_t growthType, CardGrade grade, int level) const;
    const CardBalanceData* FindByExp(CardGrade grade, int16_t growthType, int accrueExp) const;

private:
    struct Curve {
        std::unordered_map<int, const CardBalanceData*> rowsByLevel;
        std::vector<const CardBalanceData*> rows;  // in the order in which they were added
    };
    const Curve* FindCurve(int16_t growthType, CardGrade grade) const;
    std::unordered_map<int64_t, Curve> curves_;
};

struct BonusPercents {  // extra experience, as a percentage of `materialExp`
    int sameArtist = 10, perfect = 50, superPerfect = 100;
};
int GainedExp(int materialExp, CardIntensifyType outcome, bool isSameArtist, const BonusPercents& bonuses);

int DiscountedPrice(int materialPrice, int discountPercent);
int CardScore(const CardBalanceData& stats, CardType type);  // includes the bonus for signature and prism cards
std::optional<CardGrade> NextGrade(CardGrade grade);         // std::nullopt for R, the highest grade

}
}
