#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"
#include "records/enums.h"

namespace velmorine {

struct CardData : IAsset, ITiming {
    CardType type{};
    int16_t album = 0, theme = 0, themeTypeLarge = 0, themeTypeSmall = 0, artist = 0;
    MediaRef cardImageSmall, cardImageLarge, cardImageCutin;
    int16_t attribute = 0;  // the card earns a bonus in songs with the same attribute
    TextId cardName = 0;
    int16_t growthType = 0;  // cards with the same growth type share their stats per level (CardBalanceData)
    MediaRef cardImageFull;
    std::optional<int16_t> specialEffectID0;  // code of a SpecialEffect row
    std::optional<int16_t> specialEffectID1, specialEffectID2;
    bool benefitOnly = false;  // if true, the card isn't in card packs, and can't be sold or used as material
    std::optional<int16_t> skillC, skillB, skillA, skillS, skillR;
    std::string cardMovieLarge;  // label of the card's movie on the content server (see LabelledContent)
    std::string cardMovieFull;   // also the label of a movie
    static void Fields(auto& field) {
        using T = CardData;
        IAsset::Fields(field);
        field("type", &T::type), field("albumID", &T::album), field("theme", &T::theme);
        field("themeTypeLarge", &T::themeTypeLarge), field("themeTypeSmall", &T::themeTypeSmall);
        field("artistID", &T::artist), field("cardImageSmall", &T::cardImageSmall);
        field("cardImageLarge", &T::cardImageLarge), field("cardImageCutin", &T::cardImageCutin);
        field("attribute", &T::attribute), field("cardName", &T::cardName), field("growthType", &T::growthType);
        field("cardImageFull", &T::cardImageFull), field("specialEffectID0", &T::specialEffectID0);
        field("specialEffectID1", &T::specialEffectID1), field("specialEffectID2", &T::specialEffectID2);
        field("benefitOnly", &T::benefitOnly), field("skillC", &T::skillC), field("skillB", &T::skillB);
        field("skillA", &T::skillA), field("skillS", &T::skillS), field("skillR", &T::skillR);
        field("sellStartAt", &T::timeStartAt), field("sellEndAt", &T::timeEndAt);
        field("cardMovieLarge", &T::cardMovieLarge), field("cardMovieFull", &T::cardMovieFull);
    }
};

// A card grade. `code` is the CardGrade.
struct CardGradeData : IAsset {
    double gradeValue = 0;
    double minGradeValue = 0;  // averages must be above this to count as this grade
    double maxGradeValue = 0;  // averages must not exceed this to count as this grade
    int16_t maxLevel = 0;
    int32_t upgradePrice = 0;
    int16_t rareRate = 0;  // percentage chance that a premium pack first shows the card one grade lower
    int32_t normalAP = 0;  // card book heart points for a normal card
    int32_t prizmAP = 0;   // heart points for a prism card
    int32_t signAP = 0;    // heart points for a signature card
    static void Fields(auto& field) {
        using T = CardGradeData;
        IAsset::Fields(field);
        field("gradeValue", &T::gradeValue), field("minGradeValue", &T::minGradeValue);
        field("maxGradeValue", &T::maxGradeValue), field("maxLevel", &T::maxLevel);
        field("upgradePrice", &T::upgradePrice), field("rareRate", &T::rareRate), field("normalAP", &T::normalAP);
        field("prizmAP", &T::prizmAP), field("signAP", &T::signAP);
    }
};

// A card's stats at one level, for a given grade and growth type.
struct CardBalanceData : IAsset {
    CardGrade grade{};
    int16_t level = 0, energy = 0, score = 0, prismScore = 0, signPrismScore = 0;
    int32_t cardExp = 0;        // experience needed for the next level; 0 at the last level
    int32_t cardAccrueExp = 0;  // total experience at which this level starts
    int32_t materialExp = 0;    // experience gained by using this card as material
    int32_t materialPrice = 0, sellPrice = 0;
    int16_t growthType = 0;
    static void Fields(auto& field) {
        using T = CardBalanceData;
        IAsset::Fields(field);
        field("grade", &T::grade), field("level", &T::level), field("energy", &T::energy), field("score", &T::score);
        field("prizmScore", &T::prismScore), field("signScore", &T::signPrismScore), field("cardExp", &T::cardExp);
        field("cardAccrueExp", &T::cardAccrueExp), field("materialExp", &T::materialExp);
        field("materialPrice", &T::materialPrice), field("sellPrice", &T::sellPrice);
        field("growthType", &T::growthType);
    }
};

struct ThemeData : IAsset, ISorted {
    TextId localeName = 0;
    std::string analyticsData;
    static void Fields(auto& field) {
        using T = ThemeData;
        IAsset::Fields(field);
        field("localeName", &T::localeName), field("analyticsData", &T::analyticsData), field("orderIndex", &T::index);
    }
};

// The card frames of a theme type, one per grade.
struct ThemeTypeData : IAsset {
    MediaRef gradeC, gradeB, gradeA, gradeS, gradeR;
    static void Fields(auto& field) {
        using T = ThemeTypeData;
        IAsset::Fields(field);
        field("gradeC", &T::gradeC), field("gradeB", &T::gradeB), field("gradeA", &T::gradeA);
        field("gradeS", &T::gradeS), field("gradeR", &T::gradeR);
    }
};

// A badge shown on cards.
struct BadgeData : IAsset {
    std::string badgeLocale;
    bool serverDataUse = false;
    MediaRef badgeImageLarge, badgeImageSmall;
    static void Fields(auto& field) {
        using T = BadgeData;
        IAsset::Fields(field);
        field("badgeLocale", &T::badgeLocale), field("serverDataUse", &T::serverDataUse);
        field("badgeImageLarge", &T::badgeImageLarge), field("badgeImageSmall", &T::badgeImageSmall);
    }
};

// An image that marks prism cards.
struct PrismData : IAsset {
    std::string prismLocale;
    bool serverDataUse = false;
    MediaRef prismImageLarge, prismImageSmall;
    static void Fields(auto& field) {
        using T = PrismData;
        IAsset::Fields(field);
        field("prismLocale", &T::prismLocale), field("serverDataUse", &T::serverDataUse);
        field("prismImageLarge", &T::prismImageLarge), field("prismImageSmall", &T::prismImageSmall);
    }
};

}
