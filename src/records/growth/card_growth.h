#pragma once
#include "records/asset/cards.h"
#include "records/entity/cards.h"

#include <optional>
#include <unordered_map>
#include <vector>

namespace velmorine {

enum class CardIntensifyType : int32_t { GOOD, PERFECT, SUPER_PERFECT };

// The rules for levelling up and upgrading cards. The game uses them for previews, and the server for the actual
// result.
namespace growth {

// Looks up card stats by growth type, grade and level. Stores pointers to the rows, which must stay valid.
class GrowthCurves {
public:
    GrowthCurves() = default;
    explicit GrowthCurves(const auto& rows) {
        for (const CardBalanceData& row : rows) Add(row);
    }
    void Add(const CardBalanceData& row);
    // Returns null if the table has no such row.
    const CardBalanceData* Find(int16_t growthType, CardGrade grade, int level) const;
    const CardBalanceData* FindByExp(CardGrade grade, int16_t growthType, int accrueExp) const;

private:
    struct Curve {
        std::unordered_map<int, const CardBalanceData*> levels;
        std::vector<const CardBalanceData*> rows;  // in the order of the master data table
    };
    const Curve* FindCurve(int16_t growthType, CardGrade grade) const;
    std::unordered_map<int64_t, Curve> curves_;
};

struct Bonuses {  // extra experience, as a percentage of the material's experience
    int sameArtist = 10, perfect = 50, superPerfect = 100;
};
int GainedExp(int materialExp, CardIntensifyType outcome, bool isSameArtist, const Bonuses& bonuses);

int DiscountedPrice(int materialPrice, int discountPercent);
int CardScore(const CardBalanceData& row, CardType type);  // higher for signature and prism cards
std::optional<CardGrade> NextGrade(CardGrade grade);       // std::nullopt for R, the highest grade

}
}
