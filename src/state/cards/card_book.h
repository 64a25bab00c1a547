#pragma once
#include "records/entity/card_book.h"
#include "state/cards/benefits.h"
#include "state/cards/card.h"

namespace velmorine {

// How much of a member's benefits the player has.
class CardBookChart {
public:
    CardBookChart(BookChart& data, int unlock, int benefit) : Data(&data), Value(unlock), ValueMax(benefit) {}
    BookChart* Data;
    int Value, ValueMax;
    float Rate() const { return Value && ValueMax ? float(double(Value) / ValueMax * 100) : 0; }  // percent
    void AddRate() { Value = std::min(ValueMax, Value + 1); }
    int16_t Code() const { return Data->Code(); }
    int16_t ArtistCode() const { return Data->ArtistCode(); }
    bool IsFocused(const Card* card) const { return card && card->Data && card->Data->ChartCode() == Code(); }
    void Preload(const std::string& key) const;
};

// A card in the book, whether or not the player has had it.
struct CardBookBenefit {
    CardRef card;  // the best of its kind that the player has had; not one that he owns
    CardDesign* data;
    std::vector<Benefit*> benefitDatas;
    bool IsExistBenefit(int16_t benefit) const, IsNew() const;
    void SetCard(int16_t code, CardGrade grade, int level);
};

// A member's cards in the book.
struct CardBookArtistData {
    explicit CardBookArtistData(Artist& artist);
    Artist* artistData;
    std::vector<CardBookBenefit> cardList;
    bool IsExistBenefit(int16_t benefit) const;
    CardBookBenefit* Find(int16_t card);  // null if none of the member's cards has this code
};

// The book of one player.
class CardBook {
public:
    explicit CardBook(const std::vector<CardBookBenefitEntity>& members);
    std::vector<CardBookChart> ChartList;            // by the server's order
    std::vector<CardBookArtistData> ArtistCardList;  // by the same

    // Null if there is none.
    CardBookChart* GetChart(int16_t code);
    CardBookChart* GetChartFromArtistID(int16_t artist);
    CardBookArtistData* GetArtist(int16_t artist);
    CardBookArtistData* GetCardBookArtist(int16_t benefit);
    void AddChartRate(int16_t benefit);       // one more is unlocked
    bool IsFirstGet(const Card* card) const;  // it is in the book already, as far as that has been loaded
    bool IsContains(const Card* card) const { return IsFirstGet(card); }
    void Preload(const std::string& key) const;
};

}
