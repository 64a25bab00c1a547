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
    std::string cardMovieLarge;  // label of the movie for the large view (see MovieLoader)
    std::string cardMovieFull;   // label of the movie for the full-length view
    static void VisitFields(auto& visit) {
        using Self = CardData;
        IAsset::VisitFields(visit);
        visit("type", &Self::type), visit("albumID", &Self::album), visit("theme", &Self::theme);
        visit("themeTypeLarge", &Self::themeTypeLarge), visit("themeTypeSmall", &Self::themeTypeSmall);
        visit("artistID", &Self::artist), visit("cardImageSmall", &Self::cardImageSmall);
        visit("cardImageLarge", &Self::cardImageLarge), visit("cardImageCutin", &Self::cardImageCutin);
        visit("attribute", &Self::attribute), visit("cardName", &Self::cardName);
        visit("growthType", &Self::growthType), visit("cardImageFull", &Self::cardImageFull);
        visit("specialEffectID0", &Self::specialEffectID0), visit("specialEffectID1", &Self::specialEffectID1);
        visit("specialEffectID2", &Self::specialEffectID2), visit("benefitOnly", &Self::benefitOnly);
        visit("skillC", &Self::skillC), visit("skillB", &Self::skillB), visit("skillA", &Self::skillA);
        visit("skillS", &Self::skillS), visit("skillR", &Self::skillR), visit("sellStartAt", &Self::timeStartAt);
        visit("sellEndAt", &Self::timeEndAt), visit("cardMovieLarge", &Self::cardMovieLarge);
        visit("cardMovieFull", &Self::cardMovieFull);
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
        using Self = CardGradeData;
        IAsset::VisitFields(visit);
        visit("gradeValue", &Self::gradeValue), visit("minGradeValue", &Self::minGradeValue);
        visit("maxGradeValue", &Self::maxGradeValue), visit("maxLevel", &Self::maxLevel);
        visit("upgradePrice", &Self::upgradePrice), visit("rareRate", &Self::rareRate);
        visit("normalAP", &Self::normalAP), visit("prizmAP", &Self::prizmAP), visit("signAP", &Self::signAP);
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
        using Self = CardBalanceData;
        IAsset::VisitFields(visit);
        visit("grade", &Self::grade), visit("level", &Self::level), visit("energy", &Self::energy);
        visit("score", &Self::score), visit("prizmScore", &Self::prismScore), visit("signScore", &Self::signPrismScore);
        visit("cardExp", &Self::cardExp), visit("cardAccrueExp", &Self::cardAccrueExp);
        visit("materialExp", &Self::materialExp), visit("materialPrice", &Self::materialPrice);
        visit("sellPrice", &Self::sellPrice), visit("growthType", &Self::growthType);
    }
};

struct ThemeData : IAsset, ISorted {
    TextId localeName = 0;
    std::string analyticsData;
    static void VisitFields(auto& visit) {
        using Self = ThemeData;
        IAsset::VisitFields(visit);
        visit("localeName", &Self::localeName), visit("analyticsData", &Self::analyticsData);
        visit("orderIndex", &Self::index);
    }
};

// The card frames of a theme type, one for each grade except N.
struct ThemeTypeData : IAsset {
    MediaRef gradeC, gradeB, gradeA, gradeS, gradeR;
    static void VisitFields(auto& visit) {
        using Self = ThemeTypeData;
        IAsset::VisitFields(visit);
        visit("gradeC", &Self::gradeC), visit("gradeB", &Self::gradeB), visit("gradeA", &Self::gradeA);
        visit("gradeS", &Self::gradeS), visit("gradeR", &Self::gradeR);
    }
};

// A badge for cards, such as "Signed". Currently not displayed.
struct BadgeData : IAsset {
    std::string badgeLocale;
    bool serverDataUse = false;
    MediaRef badgeImageLarge, badgeImageSmall;
    static void VisitFields(auto& visit) {
        using Self = BadgeData;
        IAsset::VisitFields(visit);
        visit("badgeLocale", &Self::badgeLocale), visit("serverDataUse", &Self::serverDataUse);
        visit("badgeImageLarge", &Self::badgeImageLarge), visit("badgeImageSmall", &Self::badgeImageSmall);
    }
};

// Images for marking prism cards. Currently not displayed.
struct PrismData : IAsset {
    std::string prismLocale;
    bool serverDataUse = false;
    MediaRef prismImageLarge, prismImageSmall;
    static void VisitFields(auto& visit) {
        using Self = PrismData;
        IAsset::VisitFields(visit);
        visit("prismLocale", &Self::prismLocale), visit("serverDataUse", &Self::serverDataUse);
        visit("prismImageLarge", &Self::prismImageLarge), visit("prismImageSmall", &Self::prismImageSmall);
    }
};

}
