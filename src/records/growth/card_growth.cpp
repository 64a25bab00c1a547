#include "records/growth/card_growth.h"

#include <algorithm>

namespace velmorine::growth {

static int64_t KeyOfCurve(int16_t growthType, CardGrade grade) { return int64_t{growthType} << 32 | uint32_t(grade); }

void Curves::Add(const CardBalanceData& row) {
    Curve& curve = curves_[KeyOfCurve(row.growthType, row.grade)];
    curve.levels.emplace(row.level, &row);
    curve.rows.push_back(&row);
}

const Curves::Curve* Curves::Of(int16_t growthType, CardGrade grade) const {
    const auto found = curves_.find(KeyOfCurve(growthType, grade));
    return found == curves_.end() ? nullptr : &found->second;
}

const CardBalanceData* Curves::Find(int16_t growthType, CardGrade grade, int level) const {
    const Curve* curve = Of(growthType, grade);
    if (!curve) return nullptr;
    const auto found = curve->levels.find(level);
    return found == curve->levels.end() ? nullptr : found->second;
}

const CardBalanceData* Curves::FindByExp(CardGrade grade, int16_t growthType, int accrueExp) const {
    const Curve* curve = Of(growthType, grade);
    if (!curve) return nullptr;
    const auto found = std::ranges::find_if(curve->rows, [&](const CardBalanceData* row) {
        const int64_t within = int64_t{accrueExp} - row->cardAccrueExp;
        return within >= 0 && (row->cardExp == 0 || within < row->cardExp);
    });
    return found == curve->rows.end() ? nullptr : *found;
}

static int PartOf(int value, int percent) { return int(percent / 100.f * value); }

int ExpOf(int materialExp, CardIntensifyType luck, bool isSameArtist, const Bonuses& bonuses) {
    const int percent = luck == CardIntensifyType::SUPER_PERFECT ? bonuses.superPerfect
                        : luck == CardIntensifyType::PERFECT     ? bonuses.perfect
                                                                 : 0;
    return materialExp + PartOf(materialExp, percent) + (isSameArtist ? PartOf(materialExp, bonuses.sameArtist) : 0);
}

int PriceOf(int materialPrice, int discountPercent) {
    return materialPrice - int(int64_t{materialPrice} * std::max(discountPercent, 0) * 0.01);
}

int ScoreOf(const CardBalanceData& row, CardType type) {
    const int percent = type == CardType::Prism ? row.signPrismScore : type == CardType::Sign ? row.prismScore : 0;
    return row.score + PartOf(row.score, percent);
}

std::optional<CardGrade> NextGrade(CardGrade grade) {
    if (grade == CardGrade::N) return CardGrade::C;
    if (grade == CardGrade::R) return std::nullopt;
    return CardGrade(int(grade) + 1);
}

}
