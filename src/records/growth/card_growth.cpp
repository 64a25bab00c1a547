/*
 * Answers questions about card growth: which balance row applies to a card, what experience and
 * price result from materials, and which grade comes next. Rows are grouped by growth type and
 * grade as they are added, and both lookups select the group first and then search it by level or
 * experience. The calculations below the lookups keep no state.
 */
#include "records/growth/card_growth.h"

#include <algorithm>

namespace velmorine::growth {

// The growth type fills the upper 32 bits and the grade the lower 32, so two different pairs never
// share a key.
static int64_t CurveKey(int16_t growthType, CardGrade grade) { return int64_t{growthType} << 32 | uint32_t(grade); }

void GrowthCurves::Add(const CardBalanceData& row) {
    Curve& curve = curves_[CurveKey(row.growthType, row.grade)];
    // For a repeated level, emplace keeps the first row, whereas `rows` receives both.
    curve.rowsByLevel.emplace(row.level, &row);
    curve.rows.push_back(&row);
}

const GrowthCurves::Curve* GrowthCurves::FindCurve(int16_t growthType, CardGrade grade) const {
    const auto found = curves_.find(CurveKey(growthType, grade));
    return found == curves_.end() ? nullptr : &found->second;
}

const CardBalanceData* GrowthCurves::Find(int16_t growthType, CardGrade grade, int level) const {
    const Curve* curve = FindCurve(growthType, grade);
    if (!curve) return nullptr;
    const auto found = curve->rowsByLevel.find(level);
    return found == curve->rowsByLevel.end() ? nullptr : found->second;
}

const CardBalanceData* GrowthCurves::FindByExp(CardGrade grade, int16_t growthType, int accrueExp) const {
    const Curve* curve = FindCurve(growthType, grade);
    if (!curve) return nullptr;
    const auto found = std::ranges::find_if(curve->rows, [&](const CardBalanceData* row) {
        // A row covers `cardExp` points from `cardAccrueExp` on: 100 and 50 match 100 to 149. A
        // `cardExp` of 0 means no upper limit.
        const int64_t expInLevel = int64_t{accrueExp} - row->cardAccrueExp;
        return expInLevel >= 0 && (row->cardExp == 0 || expInLevel < row->cardExp);
    });
    return found == curve->rows.end() ? nullptr : *found;
}

static int PercentOf(int value, int percent) { return int(percent / 100.f * value); }

int GainedExp(int materialExp, CardIntensifyType outcome, bool isSameArtist, const BonusPercents& bonuses) {
    const int bonusPercent = outcome == CardIntensifyType::SUPER_PERFECT ? bonuses.superPerfect
                             : outcome == CardIntensifyType::PERFECT     ? bonuses.perfect
                                                                         : 0;
    // Both bonuses are based on `materialExp` and don't compound: 200 with 50 and 10 percent gives
    // 200 + 100 + 20 = 320.
    return materialExp + PercentOf(materialExp, bonusPercent) +
           (isSameArtist ? PercentOf(materialExp, bonuses.sameArtist) : 0);
}

int DiscountedPrice(int materialPrice, int discountPercent) {
    return materialPrice - int(int64_t{materialPrice} * std::max(discountPercent, 0) * 0.01);
}

int CardScore(const CardBalanceData& stats, CardType type) {
    const int bonusPercent = type == CardType::Prism  ? stats.signPrismScore
                             : type == CardType::Sign ? stats.prismScore
                                                      : 0;
    return stats.score + PercentOf(stats.score, bonusPercent);
}

std::optional<CardGrade> NextGrade(CardGrade grade) {
    // N has the highest number although it is the lowest grade, so adding 1 would be wrong for
    // both N and R.
    if (grade == CardGrade::N) return CardGrade::C;
    if (grade == CardGrade::R) return std::nullopt;
    return CardGrade(int(grade) + 1);
}

}
