#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"
#include "records/enums.h"

namespace velmorine {

struct CardData : IAsset, ITiming {
    CardType type{};
    int16_t album = 0, theme = 0, themeTypeLarge = 0, themeTypeSmall = 0, artist = 0;
    MediaRef cardImageSmall, cardImageLarge, cardImageCutin;
    int16_t attribute = 0;  // earns a bonus in songs with the same attribute
    TextId cardName = 0;
    int16_t growthType = 0;  // selects the CardBalanceData rows
    MediaRef cardImageFull;
    std::optional<int16_t> specialEffectID0;  // code of a SpecialEffect row
    std::optional<int16_t> specialEffectID1, specialEffectID2;
    bool benefitOnly = false;  // not in card packs; can't be sold or used as material
    std::optional<int16_t> skillC, skillB, skillA, skillS, skillR;
    std::string cardMovieLarge;  // video label, see LabelledContent
    std::string cardMovieFull;   // likewise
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

// A card grade. `code` is the CardGrade.
struct CardGradeData : IAsset {
    double gradeValue = 0;
    double minGradeValue = 0;  // exclusive
    double maxGradeValue = 0;  // inclusive
    int16_t maxLevel = 0;
    int32_t upgradePrice = 0;
    int16_t rareRate = 0;  // chance in percent that a premium pack first shows the card one grade lower
    int32_t normalAP = 0;  // card book points for a normal card
    int32_t prizmAP = 0;   // card book points for a prism card
    int32_t signAP = 0;    // card book points for a signature card
    static void Fields(auto& f) {
        using T = CardGradeData;
        IAsset::Fields(f);
        f("gradeValue", &T::gradeValue), f("minGradeValue", &T::minGradeValue);
        f("maxGradeValue", &T::maxGradeValue), f("maxLevel", &T::maxLevel), f("upgradePrice", &T::upgradePrice);
        f("rareRate", &T::rareRate), f("normalAP", &T::normalAP), f("prizmAP", &T::prizmAP);
        f("signAP", &T::signAP);
    }
};

// The values of a card at one level, for a grade and a growth type.
struct CardBalanceData : IAsset {
    CardGrade grade{};
    int16_t level = 0, energy = 0, score = 0, prismScore = 0, signPrismScore = 0;
    int32_t cardExp = 0;        // experience needed for the next level; 0 at the last level
    int32_t cardAccrueExp = 0;  // total experience at which this level starts
    int32_t materialExp = 0;    // experience gained by a card that absorbs this one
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

// A badge that can be shown on cards.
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

// An image that marks prism cards.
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
