#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"
#include "records/enums.h"

namespace velmorine {

// One card.
struct CardData : IAsset, ITiming {
    CardType type{};
    int16_t album = 0, theme = 0, themeTypeLarge = 0, themeTypeSmall = 0, artist = 0;
    MediaRef cardImageSmall, cardImageLarge, cardImageCutin;
    int16_t attribute = 0;  // earns a bonus with songs of the same one
    TextId cardName = 0;
    int16_t growthType = 0;  // chooses the CardBalanceData rows
    MediaRef cardImageFull;
    std::optional<int16_t> specialEffectID0;  // SpecialEffect rows; any may be missing
    std::optional<int16_t> specialEffectID1, specialEffectID2;
    bool benefitOnly = false;  // the card book lists these first
    std::optional<int16_t> skillC, skillB, skillA, skillS, skillR;
    std::string cardMovieLarge;  // address, used as it stands
    std::string cardMovieFull;   // the same
    static void Fields(auto& f) {
        using T = CardData;
        IAsset::Fields(f);
        f("type", &T::type), f("albumID", &T::album), f("theme", &T::theme);
        f("themeTypeLarge", &T::themeTypeLarge), f("themeTypeSmall", &T::themeTypeSmall), f("artistID", &T::artist);
        f("cardImageSmall", &T::cardImageSmall), f("cardImageLarge", &T::cardImageLarge);
        f("cardImageCutin", &T::cardImageCutin), f("attribute", &T::attribute), f("cardName", &T::cardName);
        f("growthType", &T::growthType), f("cardImageFull", &T::cardImageFull);
        f("specialEffectID0", &T::specialEffectID0), f("specialEffectID1", &T::specialEffectID1);
        f("specialEffectID2", &T::specialEffectID2), f("benefitOnly", &T::benefitOnly), f("skillC", &T::skillC);
        f("skillB", &T::skillB), f("skillA", &T::skillA), f("skillS", &T::skillS), f("skillR", &T::skillR);
        f("sellStartAt", &T::timeStartAt), f("sellEndAt", &T::timeEndAt), f("cardMovieLarge", &T::cardMovieLarge);
        f("cardMovieFull", &T::cardMovieFull);
    }
};

// One card grade; the code is the CardGrade.
struct CardGradeData : IAsset {
    double gradeValue = 0;
    double minGradeValue = 0;  // excluded from the grade
    double maxGradeValue = 0;  // included
    int16_t maxLevel = 0;
    int32_t upgradePrice = 0;
    int16_t rareRate = 0;  // percent of premium packs that first show the card one grade lower
    int32_t normalAP = 0;  // heart points in the card book: of a normal card,
    int32_t prizmAP = 0;   // of a prism card
    int32_t signAP = 0;    // and of a signature card
    static void Fields(auto& f) {
        using T = CardGradeData;
        IAsset::Fields(f);
        f("gradeValue", &T::gradeValue), f("minGradeValue", &T::minGradeValue);
        f("maxGradeValue", &T::maxGradeValue), f("maxLevel", &T::maxLevel), f("upgradePrice", &T::upgradePrice);
        f("rareRate", &T::rareRate), f("normalAP", &T::normalAP), f("prizmAP", &T::prizmAP);
        f("signAP", &T::signAP);
    }
};

// What a card is worth at one level of one grade and growth curve.
struct CardBalanceData : IAsset {
    CardGrade grade{};
    int16_t level = 0, energy = 0, score = 0, prismScore = 0, signPrismScore = 0;
    int32_t cardExp = 0;        // to the next level; 0 at the last one
    int32_t cardAccrueExp = 0;  // at which this level starts
    int32_t materialExp = 0;    // that the card gives when another one absorbs it
    int32_t materialPrice = 0, sellPrice = 0;
    int16_t growthType = 0;
    static void Fields(auto& f) {
        using T = CardBalanceData;
        IAsset::Fields(f);
        f("grade", &T::grade), f("level", &T::level), f("energy", &T::energy), f("score", &T::score);
        f("prizmScore", &T::prismScore), f("signScore", &T::signPrismScore), f("cardExp", &T::cardExp);
        f("cardAccrueExp", &T::cardAccrueExp), f("materialExp", &T::materialExp);
        f("materialPrice", &T::materialPrice), f("sellPrice", &T::sellPrice), f("growthType", &T::growthType);
    }
};

// A card theme.
struct ThemeData : IAsset, ISorted {
    TextId localeName = 0;
    std::string analyticsData;
    static void Fields(auto& f) {
        using T = ThemeData;
        IAsset::Fields(f);
        f("localeName", &T::localeName), f("analyticsData", &T::analyticsData), f("orderIndex", &T::index);
    }
};

// The frame images of a theme type, one per grade.
struct ThemeTypeData : IAsset {
    MediaRef gradeC, gradeB, gradeA, gradeS, gradeR;
    static void Fields(auto& f) {
        using T = ThemeTypeData;
        IAsset::Fields(f);
        f("gradeC", &T::gradeC), f("gradeB", &T::gradeB), f("gradeA", &T::gradeA), f("gradeS", &T::gradeS);
        f("gradeR", &T::gradeR);
    }
};

// A badge shown on cards.
struct BadgeData : IAsset {
    std::string badgeLocale;
    bool serverDataUse = false;
    MediaRef badgeImageLarge, badgeImageSmall;
    static void Fields(auto& f) {
        using T = BadgeData;
        IAsset::Fields(f);
        f("badgeLocale", &T::badgeLocale), f("serverDataUse", &T::serverDataUse);
        f("badgeImageLarge", &T::badgeImageLarge), f("badgeImageSmall", &T::badgeImageSmall);
    }
};

// A prism mark shown on cards.
struct PrismData : IAsset {
    std::string prismLocale;
    bool serverDataUse = false;
    MediaRef prismImageLarge, prismImageSmall;
    static void Fields(auto& f) {
        using T = PrismData;
        IAsset::Fields(f);
        f("prismLocale", &T::prismLocale), f("serverDataUse", &T::serverDataUse);
        f("prismImageLarge", &T::prismImageLarge), f("prismImageSmall", &T::prismImageSmall);
    }
};

}
