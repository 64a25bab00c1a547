#pragma once
#include "state/cards/card_book.h"

namespace velmorine {

// A slot for one card. The classes below group the slots by album and theme, whereas CardBook groups cards by artist.
// The game doesn't use these classes yet.
struct CardBookSlot {
    CardDesign* Data;
    CardRef card = nullptr;
    bool isNew = false;
};

class CardBookTheme {
public:
    explicit CardBookTheme(Theme& data) : Data(&data) {}
    Theme* Data;
    std::vector<CardBookSlot> Slots;

    void CreateSlot(CardDesign& card) { Slots.push_back({&card}); }
    // Updates a card's slot. If this fills an empty slot, also increases the count in `chart` and returns 1. Otherwise,
    // returns 0.
    int AddSlot(CardBookChart& chart, const CardBookSlot& slot);
    void Sort();
    void SaveSync(std::vector<std::string>& newCardCodes) const;  // appends the codes of all cards marked as new
    // Marks exactly the listed cards as new. Returns whether the theme contains any of them.
    bool LoadSync(const std::vector<std::string>& newCardCodes);
    void HideNew();
    bool IsNew() const;
    void Preload(const std::string& preloadKey) const;
    int GetCount() const;
    int GetMaxCount() const { return int(Slots.size()); }
};

class CardBookAlbum {
public:
    explicit CardBookAlbum(AlbumInfo& data) : Data(&data) {}
    AlbumInfo* Data;
    std::vector<CardBookTheme> ThemeList;

    void CreateSlot(CardDesign& card);
    CardBookTheme* GetTheme(int16_t code);  // null if there is no such theme
    int AddSlot(CardBookChart& chart, const CardBookSlot& slot);
    void Sort();
    void SaveSync(std::vector<std::string>& newCardCodes) const;
    bool LoadSync(const std::vector<std::string>& newCardCodes);
    void HideNew();
    bool IsNew() const;
    void Preload(const std::string& preloadKey) const;
    int GetCount() const, GetMaxCount() const;
};

}
