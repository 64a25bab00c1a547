#pragma once
#include "records/entity/card_book.h"
#include "state/cards/benefits.h"
#include "state/cards/card.h"

namespace velmorine {

// Counts the unlocked benefits (voice lines, photos and movies) of an artist's cards.
class CardBookChart {
public:
    CardBookChart(BookChart& data, int unlock, int benefit) : Data(&data), Value(unlock), ValueMax(benefit) {}
    BookChart* Data;
    int Value, ValueMax;
    // Percentage of the benefits that are unlocked.
    float Rate() const { return Value && ValueMax ? float(double(Value) / ValueMax * 100) : 0; }
    void AddRate() { Value = std::min(ValueMax, Value + 1); }
    int16_t Code() const { return Data->Code(); }
    int16_t ArtistCode() const { return Data->ArtistCode(); }
    bool IsFocused(const Card* card) const { return card && card->Data && card->Data->ChartCode() == Code(); }
    void Preload(const std::string& preloadKey) const;
};

// An entry for one card in the card book. The player may never have owned the card.
struct CardBookBenefit {
    // The card, with the highest grade and level that the player has reached with it. Loaded by
    // CardBookControl::GetDetail(); null if they had never owned the card by then.
    CardRef card;
    CardDesign* data;
    std::vector<Benefit*> benefitDatas;
    bool IsExistBenefit(int16_t benefitCode) const, IsNew() const;
    void SetCard(int16_t code, CardGrade grade, int level);
};

// All cards of one artist in the card book.
struct CardBookArtistData {
    explicit CardBookArtistData(Artist& artist);
    Artist* artistData;
    std::vector<CardBookBenefit> cardList;
    bool IsExistBenefit(int16_t benefitCode) const;
    CardBookBenefit* Find(int16_t cardCode);  // null if the artist has no such card
};

// One player's card book.
class CardBook {
public:
    explicit CardBook(const std::vector<CardBookBenefitEntity>& entities);
    std::vector<CardBookChart> ChartList;            // one chart per artist, in the order sent by the server
    std::vector<CardBookArtistData> ArtistCardList;  // one element per artist, in the same order as ChartList

    // These functions return null if there is no match.
    CardBookChart* GetChart(int16_t code);
    CardBookChart* GetChartFromArtistID(int16_t artistCode);
    CardBookArtistData* GetArtist(int16_t artistCode);
    CardBookArtistData* GetCardBookArtist(int16_t benefitCode);
    void AddChartRate(int16_t benefitCode);  // counts a newly unlocked benefit in the artist's chart
    // Despite its name, returns true if the card is null or already in the book. Cards only count as being in the book
    // once CardBookControl::GetDetail() has loaded their artist's page.
    bool IsFirstGet(const Card* card) const;
    bool IsContains(const Card* card) const { return IsFirstGet(card); }
    void Preload(const std::string& preloadKey) const;
};

}
