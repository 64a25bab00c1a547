#pragma once
#include "records/asset/cards.h"
#include "records/entity/cards.h"

#include <optional>
#include <unordered_map>
#include <vector>

namespace velmorine {

enum class CardIntensifyType : int32_t { GOOD, PERFECT, SUPER_PERFECT };

// How cards grow. The game shows it before it happens, and the server decides by the same sums.
namespace growth {

// What cards are worth at all their levels, by growth type and grade. It keeps the rows' addresses.
class Curves {
public:
    Curves() = default;
    explicit Curves(const auto& rows) {
        for (const CardBalanceData& row : rows) Add(row);
    }
    void Add(const CardBalanceData& row);
    const CardBalanceData* Find(int16_t growthType, CardGrade grade, int level) const;  // null if there is none
    const CardBalanceData* FindByExp(CardGrade grade, int16_t growthType, int accrueExp) const;

private:
    struct Curve {
        std::unordered_map<int, const CardBalanceData*> levels;
        std::vector<const CardBalanceData*> rows;  // in the order of the table
    };
    const Curve* Of(int16_t growthType, CardGrade grade) const;
    std::unordered_map<int64_t, Curve> curves_;
};

struct Bonuses {  // percent of a material's experience
    int sameArtist = 10, perfect = 50, superPerfect = 100;
};
int ExpOf(int materialExp, CardIntensifyType luck, bool isSameArtist, const Bonuses& bonuses);

int PriceOf(int materialPrice, int discountPercent);
int ScoreOf(const CardBalanceData& row, CardType type);  // signed cards and prisms have more
std::optional<CardGrade> NextGrade(CardGrade grade);     // that an upgrade leads to; none above R

}
}
