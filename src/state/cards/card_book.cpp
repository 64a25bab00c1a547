/*
 * Builds a player's card book by joining the server's counts per artist with the cards and
 * benefits in the master data. The constructor creates one chart and one card list per known
 * artist, and the lookup functions search them linearly by code. Card entries start empty and
 * count as being in the book once SetCard() has filled them. The book points into the master data
 * tables, so they must be open before it is built and stay open while it is used.
 */
#include "state/cards/card_book.h"

#include "masterdata/preload_control.h"

#include <algorithm>

namespace velmorine {

template <class List, class Predicate> static auto* FindIf(List& list, Predicate predicate) {
    // The result points into the list itself, so it becomes invalid when a vector reallocates.
    const auto found = std::ranges::find_if(list, predicate);
    return found == list.end() ? nullptr : &*found;
}

void CardBookChart::Preload(const std::string& preloadKey) const {
    PreloadControl::AddDownloadPath(preloadKey, Data->CardBookPhotoPath());
    PreloadControl::AddDownloadPath(preloadKey, Data->CardBookNamePath());
}

bool CardBookBenefit::IsExistBenefit(int16_t benefitCode) const {
    return std::ranges::any_of(benefitDatas, [=](const Benefit* benefit) { return benefit->Code() == benefitCode; });
}
bool CardBookBenefit::IsNew() const {
    return std::ranges::any_of(benefitDatas, [](const Benefit* benefit) { return benefit->isNew; });
}
void CardBookBenefit::SetCard(int16_t code, CardGrade grade, int level) {
    // Only code, grade and level are set. The other entity fields, such as the object id and
    // score, keep their defaults, so this card can't stand in for one from the inventory.
    card = std::make_shared<Card>(CardEntity{.card = code, .grade = grade, .level = level});
}

CardBookArtistData::CardBookArtistData(Artist& artist) : artistData(&artist) {
    // The entry copies the list of pointers, while the benefits themselves are shared with the
    // table. A badge change is therefore visible in IsNew() at once.
    for (CardDesign& card : CardDataWrapper::CardList())
        if (card.data.artist == artist.Code())
            cardList.push_back({{}, &card, BenefitDataWrapper::GetDataFromCardDataCode(card.Code())});
}
bool CardBookArtistData::IsExistBenefit(int16_t benefitCode) const {
    return std::ranges::any_of(cardList, [=](auto& card) { return card.IsExistBenefit(benefitCode); });
}
CardBookBenefit* CardBookArtistData::Find(int16_t cardCode) {
    return FindIf(cardList, [=](auto& entry) { return entry.data->Code() == cardCode; });
}

CardBook::CardBook(const std::vector<CardBookBenefitEntity>& entities) {
    for (auto& entity : entities) {
        // The display list holds pointers, so a match is a pointer to a pointer and is
        // dereferenced twice below.
        auto* const* chartEntry = FindIf(CardBookChartDataWrapper::DisplayList(), [&](const BookChart* candidate) {
            return candidate->ArtistCode() == entity.artistID;
        });
        Artist* artist = ArtistDataWrapper::GetData(entity.artistID);
        if (!chartEntry || !artist) continue;  // skips artists that are missing from the master data
        // Both lists grow together, after both lookups have succeeded, which keeps their indexes
        // aligned.
        ChartList.emplace_back(**chartEntry, entity.unlockNum, entity.benefitNum);
        ArtistCardList.emplace_back(*artist);
    }
}

CardBookChart* CardBook::GetChart(int16_t code) {
    return FindIf(ChartList, [=](auto& chart) { return chart.Code() == code; });
}
CardBookChart* CardBook::GetChartFromArtistID(int16_t artistCode) {
    return FindIf(ChartList, [=](auto& chart) { return chart.ArtistCode() == artistCode; });
}
CardBookArtistData* CardBook::GetArtist(int16_t artistCode) {
    return FindIf(ArtistCardList, [=](auto& artistCards) { return artistCards.artistData->Code() == artistCode; });
}
CardBookArtistData* CardBook::GetCardBookArtist(int16_t benefitCode) {
    return FindIf(ArtistCardList, [=](auto& artistCards) { return artistCards.IsExistBenefit(benefitCode); });
}

void CardBook::AddChartRate(int16_t benefitCode) {
    // Goes from the benefit to its artist and then to the chart, and does nothing if either is
    // missing. A chart at 7 of 20 moves from 35% to 40%. Repeated calls for one benefit count it
    // again, up to the chart's maximum.
    const CardBookArtistData* artistCards = GetCardBookArtist(benefitCode);
    if (auto* chart = artistCards ? GetChartFromArtistID(artistCards->artistData->Code()) : nullptr) chart->AddRate();
}

bool CardBook::IsFirstGet(const Card* card) const {
    if (!card) return true;
    for (auto& artistCards : ArtistCardList)
        if (artistCards.artistData->Code() == card->ArtistCode())
            for (auto& entry : artistCards.cardList)
                if (entry.data->Code() == card->Code()) return bool(entry.card);
    // Reached if the book lacks the artist or the artist's list lacks the card.
    return false;
}

void CardBook::Preload(const std::string& preloadKey) const {
    for (auto& chart : ChartList) chart.Preload(preloadKey);
}

}
