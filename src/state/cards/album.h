#pragma once
#include "state/cards/card_map.h"

namespace velmorine {

// The team of an album: a place for each member, for a card of that album. By what is in it, it has a grade, a theme
// and a value (`Bonus`), which no song pays.
class Album {
public:
    Album(AlbumInfo& data, const CardMap& cards, bool isAppoint);  // isAppoint: the best of the league's theme

    AlbumInfo* Data;
    std::vector<Artist*> Artists;       // by their places; null where no card shows one
    std::vector<PositionType> Summary;  // that they have
    CardList Cards;                     // by the same places; null where it is empty
    int DisplayIndex = -1;
    CardGrade Grade = CardGrade::N;
    Theme* ThemeData = nullptr;
    int ThemeLevel = 0, Bonus = 0;

    int MemberCount() const { return int(Artists.size()); }
    int SummaryCount() const { return int(Summary.size()); }
    bool IsDisplayed(DateTime now) const { return Data->IsDisplayed(now); }
    void EquipCard(const CardRef& card);  // once the server has agreed
    void UnequipCard(const CardRef& card);
    void Forget(const Card& card);   // it is gone
    void BonusCheck(int16_t theme);  // of the card that has changed; it wins a tie
    void Preload(const std::string& key) const;
    static int GetCardValue(const Card& card);

private:
    void SetupArtists();
    void SetupCards(const CardMap& cards);
    void SetupAppointMusicCards(const CardMap& cards);
    int SlotOf(const Card& card) const;  // -1: none
};

}
