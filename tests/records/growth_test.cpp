/*
 * Checks the arithmetic of card growth with tiny hand-made tables: experience gained from
 * material, price discounts, levels looked up by experience, and card scores.
 */
#include "records/growth/card_growth.h"

#include <gtest/gtest.h>

namespace velmorine::growth {

using enum CardIntensifyType;

TEST(Growth, CalculatesExperienceAndPrices) {
    // PERFECT gives 1.5 times the material and SUPER_PERFECT twice, with fractions cut off: 33 *
    // 1.5 = 49.5 gives 49. The same artist adds 10% of the material, not of the product: 100 * 1.5
    // + 10 = 160, not 165.
    const struct {
        int material;
        CardIntensifyType luck;
        bool isSameArtist;
        int exp;
    } cases[] = {{33, GOOD, false, 33},           {33, PERFECT, false, 49},
                 {15, PERFECT, false, 22},        {300, SUPER_PERFECT, false, 600},
                 {300, SUPER_PERFECT, true, 630}, {100, PERFECT, true, 160}};
    for (auto& [material, luck, isSameArtist, exp] : cases)
        EXPECT_EQ(GainedExp(material, luck, isSameArtist, {}), exp) << material;
    EXPECT_EQ(DiscountedPrice(1000, 30), 700);
    EXPECT_EQ(DiscountedPrice(100, 3), 97);
    EXPECT_EQ(DiscountedPrice(100, 0), 100);
}

TEST(Growth, FindsLevelsByExperience) {
    std::vector<CardBalanceData> rows(3);
    for (int i = 0; i < 3; ++i) rows[i].code = i, rows[i].growthType = 1, rows[i].level = i + 1;
    // The levels begin at 0, 100 and 150 experience. Above that the last level remains.
    rows[0].cardExp = 100, rows[1].cardExp = 50, rows[1].cardAccrueExp = 100, rows[2].cardAccrueExp = 150;
    // Find reaches a row with growth type -1, but FindByExp refuses that type.
    rows.push_back(rows[0]), rows.back().growthType = -1, rows.back().code = 9;
    const GrowthCurves curves(rows);
    const std::pair<int, int> cases[] = {{0, 1}, {99, 1}, {100, 2}, {150, 3}, {99'999, 3}};
    for (auto& [exp, level] : cases) EXPECT_EQ(curves.FindByExp(CardGrade::C, 1, exp)->level, level) << exp;
    EXPECT_EQ(curves.Find(-1, CardGrade::C, 1)->code, 9);
    EXPECT_FALSE(curves.Find(1, CardGrade::C, 4) || curves.Find(1, CardGrade::B, 1));
    EXPECT_FALSE(curves.FindByExp(CardGrade::C, -1, 100) || curves.FindByExp(CardGrade::C, 1, -1));
}

TEST(Growth, SignAndPrismCardsScoreHigher) {
    CardBalanceData row;
    // Both extras are percentages of 55: 10% gives 60.5, cut to 60, for Sign, and 20% gives 66 for
    // Prism.
    row.score = 55, row.prismScore = 10, row.signPrismScore = 20;
    EXPECT_EQ(CardScore(row, CardType::Normal), 55);
    EXPECT_EQ(CardScore(row, CardType::Sign), 60);
    EXPECT_EQ(CardScore(row, CardType::Prism), 66);
}

}
