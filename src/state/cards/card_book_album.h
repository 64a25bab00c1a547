#pragma once
#include "state/cards/card_book.h"

namespace velmorine {

// The card book by albums and their themes: a slot for each card, which is empty until the player has had the card.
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
    int AddSlot(CardBookChart& chart, const CardBookSlot& slot);  // 1 if its place was empty; the member's chart rises
    void Sort();
    void SaveSync(std::vector<std::string>& list) const;  // adds the new ones
    bool LoadSync(const std::vector<std::string>& list);  // and marks them again; whether there are any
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
