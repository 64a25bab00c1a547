#pragma once
#include "masterdata/tables/artists.h"
#include "masterdata/tables/themes.h"
#include "state/cards/book_charts.h"
#include "state/cards/special_effects.h"
#include "state/cards/theme_types.h"
#include "state/music/albums.h"

namespace velmorine {

// A card design from the master data. The player's own copies are of type Card. Functions that look up rows of other
// tables return null if the row is missing.
struct CardDesign {
    explicit CardDesign(const CardData& data);
    const CardData& data;

    int16_t Code() const { return data.code; }
    const std::string& CardName() const { return LocaleControl::GetString(data.cardName); }
    Artist* ArtistData() const { return ArtistDataWrapper::GetData(data.artist); }
    Theme* ThemeData() const { return ThemeDataWrapper::GetData(data.theme); }
    ThemeType* ThemeTypeLargeData() const { return ThemeTypeDataWrapper::GetData(data.themeTypeLarge); }
    ThemeType* ThemeTypeSmallData() const { return ThemeTypeDataWrapper::GetData(data.themeTypeSmall); }
    AlbumInfo* AlbumData() const { return AlbumDataWrapper::GetData(data.album); }
    int16_t ChartCode() const;
    BookChart* ChartData() const { return CardBookChartDataWrapper::GetData(ChartCode()); }
    std::vector<SpecialEffectInfo*> SpecialEffect() const;  // at most three
    std::optional<int16_t> SkillID(CardGrade grade) const;  // empty if the card has no skill at this grade
    Term DisplayTerm() const { return {data.timeStartAt, data.timeEndAt, 5, -5}; }

    WWWFile::DownloadPath SmallImagePath() const, LargeImagePath() const, FullImagePath() const, CutinImagePath() const;
    // These functions queue the card's images for preloading under `preloadKey`.
    void PreloadSmall(const std::string& preloadKey, CardGrade grade) const;
    void PreloadLarge(const std::string& preloadKey, CardGrade grade) const;
};

class CardDataWrapper : public TableView<CardData, CardDesign> {
public:
    static std::deque<CardDesign>& CardList() { return Map(); }
    static bool IsValid(const CardDesign& card);  // whether the card's artist, album, theme and theme types exist
};

}
