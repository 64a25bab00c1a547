#pragma once
#include "state/cards/card_map.h"

namespace velmorine {

// An album's team of cards, with one slot per member of the music group. The cards determine the team's grade, theme
// and `Bonus`, which is only displayed and has no effect in songs.
class Album {
public:
    // With `isAppoint`, the team consists of the best cards that match the theme of the weekly league's song.
    Album(AlbumInfo& data, const CardMap& cards, bool isAppoint);

    AlbumInfo* Data;
    std::vector<Artist*> Artists;       // indexed by slot; null if the album has no card of that artist
    std::vector<PositionType> Summary;  // the positions of these artists, sorted and without duplicates
    CardList Cards;                     // indexed by slot; null for an empty slot
    int DisplayIndex = -1;
    CardGrade Grade = CardGrade::N;
    Theme* ThemeData = nullptr;
    int ThemeLevel = 0, Bonus = 0;

    int MemberCount() const { return int(Artists.size()); }
    int SummaryCount() const { return int(Summary.size()); }
    bool IsDisplayed(DateTime now) const { return Data->IsDisplayed(now); }
    void EquipCard(const CardRef& card);  // call this once the server has accepted the change
    void UnequipCard(const CardRef& card);
    void RemoveCard(const Card& card);  // removes a card that the player no longer owns from the team
    // Recalculates Grade, ThemeData and Bonus. If themes are tied, prefers `preferredTheme`.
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
