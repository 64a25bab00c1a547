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
    int16_t growthType = 0;  // determines the stats at each grade and level (CardBalanceData)
    MediaRef cardImageFull;
    std::optional<int16_t> specialEffectID0;  // code of a SpecialEffect row
    std::optional<int16_t> specialEffectID1, specialEffectID2;
    bool benefitOnly = false;  // if true, the card can't be drawn from card packs, sold or used as material
    std::optional<int16_t> skillC, skillB, skillA, skillS, skillR;
    std::string cardMovieLarge;  // label of the movie for the large view (see LabelledContent)
    std::string cardMovieFull;   // label of the movie for the full-length view
    static void VisitFields(auto& visit) {
        using T = CardData;
        IAsset::VisitFields(visit);
        visit("type", &T::type), visit("albumID", &T::album), visit("theme", &T::theme);
        visit("themeTypeLarge", &T::themeTypeLarge), visit("themeTypeSmall", &T::themeTypeSmall);
        visit("artistID", &T::artist), visit("cardImageSmall", &T::cardImageSmall);
        visit("cardImageLarge", &T::cardImageLarge), visit("cardImageCutin", &T::cardImageCutin);
        visit("attribute", &T::attribute), visit("cardName", &T::cardName), visit("growthType", &T::growthType);
        visit("cardImageFull", &T::cardImageFull), visit("specialEffectID0", &T::specialEffectID0);
        visit("specialEffectID1", &T::specialEffectID1), visit("specialEffectID2", &T::specialEffectID2);
        visit("benefitOnly", &T::benefitOnly), visit("skillC", &T::skillC), visit("skillB", &T::skillB);
        visit("skillA", &T::skillA), visit("skillS", &T::skillS), visit("skillR", &T::skillR);
        visit("sellStartAt", &T::timeStartAt), visit("sellEndAt", &T::timeEndAt);
        visit("cardMovieLarge", &T::cardMovieLarge), visit("cardMovieFull", &T::cardMovieFull);
    }
};

// A card grade. `code` is the CardGrade.
struct CardGradeData : IAsset {
    double gradeValue = 0;
    // A full team has this grade if the average `gradeValue` of its cards is above `minGradeValue` and at most
    // `maxGradeValue`.
    double minGradeValue = 0;
    double maxGradeValue = 0;
    int16_t maxLevel = 0;
    int32_t upgradePrice = 0;
    int16_t rareRate = 0;  // chance, in percent, that a premium pack first shows the card one grade lower
    // Heart points for the card book, by type of card. Currently unused.
    int32_t normalAP = 0;
    int32_t prizmAP = 0;
    int32_t signAP = 0;
    static void VisitFields(auto& visit) {
        using T = CardGradeData;
        IAsset::VisitFields(visit);
        visit("gradeValue", &T::gradeValue), visit("minGradeValue", &T::minGradeValue);
        visit("maxGradeValue", &T::maxGradeValue), visit("maxLevel", &T::maxLevel);
        visit("upgradePrice", &T::upgradePrice), visit("rareRate", &T::rareRate), visit("normalAP", &T::normalAP);
        visit("prizmAP", &T::prizmAP), visit("signAP", &T::signAP);
    }
};

// A card's stats at one level, for a given grade and growth type.
struct CardBalanceData : IAsset {
    CardGrade grade{};
    int16_t level = 0, energy = 0, score = 0, prismScore = 0, signPrismScore = 0;
    int32_t cardExp = 0;        // experience needed for the next level; 0 at the last level
    int32_t cardAccrueExp = 0;  // total experience at which this level starts
    int32_t materialExp = 0;    // experience gained by using this card as material, without bonuses
    int32_t materialPrice = 0, sellPrice = 0;
    int16_t growthType = 0;
    static void VisitFields(auto& visit) {
        using T = CardBalanceData;
        IAsset::VisitFields(visit);
        visit("grade", &T::grade), visit("level", &T::level), visit("energy", &T::energy), visit("score", &T::score);
        visit("prizmScore", &T::prismScore), visit("signScore", &T::signPrismScore), visit("cardExp", &T::cardExp);
        visit("cardAccrueExp", &T::cardAccrueExp), visit("materialExp", &T::materialExp);
        visit("materialPrice", &T::materialPrice), visit("sellPrice", &T::sellPrice);
        visit("growthType", &T::growthType);
    }
};

struct ThemeData : IAsset, ISorted {
    TextId localeName = 0;
    std::string analyticsData;
    static void VisitFields(auto& visit) {
        using T = ThemeData;
        IAsset::VisitFields(visit);
        visit("localeName", &T::localeName), visit("analyticsData", &T::analyticsData), visit("orderIndex", &T::index);
    }
};

// The card frames of a theme type, one for each grade except N.
struct ThemeTypeData : IAsset {
    MediaRef gradeC, gradeB, gradeA, gradeS, gradeR;
    static void VisitFields(auto& visit) {
        using T = ThemeTypeData;
        IAsset::VisitFields(visit);
        visit("gradeC", &T::gradeC), visit("gradeB", &T::gradeB), visit("gradeA", &T::gradeA);
        visit("gradeS", &T::gradeS), visit("gradeR", &T::gradeR);
    }
};

// A badge for cards, such as "Signed". Currently not displayed.
struct BadgeData : IAsset {
    std::string badgeLocale;
    bool serverDataUse = false;
    MediaRef badgeImageLarge, badgeImageSmall;
    static void VisitFields(auto& visit) {
        using T = BadgeData;
        IAsset::VisitFields(visit);
        visit("badgeLocale", &T::badgeLocale), visit("serverDataUse", &T::serverDataUse);
        visit("badgeImageLarge", &T::badgeImageLarge), visit("badgeImageSmall", &T::badgeImageSmall);
    }
};

// Images for marking prism cards. Currently not displayed.
struct PrismData : IAsset {
    std::string prismLocale;
    bool serverDataUse = false;
    MediaRef prismImageLarge, prismImageSmall;
    static void VisitFields(auto& visit) {
        using T = PrismData;
        IAsset::VisitFields(visit);
        visit("prismLocale", &T::prismLocale), visit("serverDataUse", &T::serverDataUse);
        visit("prismImageLarge", &T::prismImageLarge), visit("prismImageSmall", &T::prismImageSmall);
    }
};

}
