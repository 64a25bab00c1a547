#pragma once
#include "state/cards/card_book.h"

namespace velmorine {

// A slot for one card. The classes below arrange these slots by album and theme, whereas CardBook is arranged by
// artist. A slot is empty until the player has owned its card.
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
    // Fills a card's slot. If the slot was empty, this counts towards the member's chart and returns 1, otherwise 0.
    int AddSlot(CardBookChart& chart, const CardBookSlot& slot);
    void Sort();
    void SaveSync(std::vector<std::string>& newCodes) const;  // adds the codes of new cards
    // Marks only the listed cards as new, and returns whether any are.
    bool LoadSync(const std::vector<std::string>& newCodes);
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
    void SaveSync(std::vector<std::string>& newCodes) const;
    bool LoadSync(const std::vector<std::string>& newCodes);
    void HideNew();
    bool IsNew() const;
    void Preload(const std::string& preloadKey) const;
    int GetCount() const, GetMaxCount() const;
};

}
