#pragma once
#include "state/cards/card_book.h"

namespace velmorine {

// The card book by albums and their themes, with a slot for each card. A slot is empty until the player has owned the
// card.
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
    // Fills the slot of a card. Returns 1 if it was empty, which also counts towards the member's chart, otherwise 0.
    int AddSlot(CardBookChart& chart, const CardBookSlot& slot);
    void Sort();
    void SaveSync(std::vector<std::string>& list) const;  // adds the codes of new cards
    bool LoadSync(const std::vector<std::string>& list);  // marks the listed cards as new; true if there are any
    void HideNew();
    bool IsNew() const;
    void Preload(const std::string& key) const;
    int GetCount() const;
    int GetMaxCount() const { return int(Slots.size()); }
};

class CardBookAlbum {
public:
    explicit CardBookAlbum(AlbumInfo& data) : Data(&data) {}
    AlbumInfo* Data;
    std::vector<CardBookTheme> ThemeList;

    void CreateSlot(CardDesign& card);
    CardBookTheme* GetTheme(int16_t code);  // null if there is none
    int AddSlot(CardBookChart& chart, const CardBookSlot& slot);
    void Sort();
    void SaveSync(std::vector<std::string>& list) const;
    bool LoadSync(const std::vector<std::string>& list);
    void HideNew();
    bool IsNew() const;
    void Preload(const std::string& key) const;
    int GetCount() const, GetMaxCount() const;
};

}
