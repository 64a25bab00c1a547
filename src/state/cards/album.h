#pragma once
#include "state/cards/card_map.h"

namespace velmorine {

// A player's team of cards for one album. The cards determine the team's grade, theme and `Bonus`, which is only
// displayed and has no effect in songs.
class Album {
public:
    // If `isAppoint` is true, picks the best cards with the theme that the weekly league requires for its song of the
    // week.
    Album(AlbumInfo& data, const CardMap& cards, bool isAppoint);

    AlbumInfo* Data;
    std::vector<Artist*> Artists;       // indexed by slot; null if the album has no card for that slot
    std::vector<PositionType> Summary;  // the artists' positions, sorted and without duplicates
    CardList Cards;                     // indexed by slot; null for an empty slot
    int DisplayIndex = -1;
    CardGrade Grade = CardGrade::N;
    Theme* ThemeData = nullptr;
    int ThemeLevel = 0, Bonus = 0;

    int MemberCount() const { return int(Artists.size()); }
    int SummaryCount() const { return int(Summary.size()); }
    bool IsDisplayed(DateTime now) const { return Data->IsDisplayed(now); }
    void EquipCard(const CardRef& card);  // call this or UnequipCard() once the server has accepted the change
    void UnequipCard(const CardRef& card);
    void RemoveCard(const Card& card);  // call this when the player no longer owns the card
    // Recalculates the team's grade, theme and bonus. If several themes are equally common, `preferredTheme` wins.
    void BonusCheck(int16_t preferredTheme);
    void Preload(const std::string& preloadKey) const;
    static int GetCardValue(const Card& card);

private:
    void SetupArtists();
    void SetupCards(const CardMap& cards);
    void SetupAppointMusicCards(const CardMap& cards);
    int FindSlot(const Card& card) const;  // -1 if the card doesn't belong in this team
};

}
