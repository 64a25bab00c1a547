/*
 * Sorts an album's cards into themes and tracks which slots are filled or marked as new. The album
 * finds the theme for a card, or runs over all themes, and each theme then works on its own slots.
 * Slots must be created first, because adding a card only updates an existing slot. New marks are
 * saved and loaded as card codes written as text.
 */
#include "state/cards/card_book_album.h"

#include <algorithm>
#include <numeric>

namespace velmorine {

int CardBookTheme::AddSlot(CardBookChart& chart, const CardBookSlot& slot) {
    const auto currentSlot = std::ranges::find(Slots, slot.Data, &CardBookSlot::Data);
    if (currentSlot == Slots.end()) return 0;
    // This must be read before the assignment below overwrites the old card. Replacing one card
    // with another gives false, so the chart's count stays the same.
    const bool isNewlyFilled = slot.card && !currentSlot->card;
    *currentSlot = slot;
    if (isNewlyFilled) chart.AddRate();
    return isNewlyFilled;
}
void CardBookTheme::Sort() {
    std::ranges::sort(Slots, {}, [](const CardBookSlot& slot) { return slot.Data->Code(); });
}
void CardBookTheme::SaveSync(std::vector<std::string>& newCardCodes) const {
    for (auto& slot : Slots)
        if (slot.isNew) newCardCodes.push_back(std::to_string(slot.Data->Code()));
}
bool CardBookTheme::LoadSync(const std::vector<std::string>& newCardCodes) {
    for (auto& slot : Slots) slot.isNew = std::ranges::count(newCardCodes, std::to_string(slot.Data->Code()));
    return IsNew();
}
void CardBookTheme::HideNew() {
    for (auto& slot : Slots) slot.isNew = false;
}
bool CardBookTheme::IsNew() const { return std::ranges::any_of(Slots, &CardBookSlot::isNew); }
void CardBookTheme::Preload(const std::string& preloadKey) const {
    // An empty slot has no card to take a grade from, so it preloads with grade N.
    for (auto& slot : Slots) slot.Data->PreloadSmall(preloadKey, slot.card ? slot.card->Grade() : CardGrade::N);
}
int CardBookTheme::GetCount() const {
    return int(std::ranges::count_if(Slots, [](auto& slot) { return bool(slot.card); }));
}

void CardBookAlbum::CreateSlot(CardDesign& card) {
    CardBookTheme* theme = GetTheme(card.data.theme);
    // The first card of a theme adds that theme. Growing the vector can move its elements, so
    // pointers obtained earlier from GetTheme() must not be used afterwards.
    if (!theme && card.ThemeData()) theme = &ThemeList.emplace_back(*card.ThemeData());
    if (theme) theme->CreateSlot(card);
}
CardBookTheme* CardBookAlbum::GetTheme(int16_t code) {
    const auto found = std::ranges::find(ThemeList, code, [](auto& theme) { return theme.Data->data.code; });
    return found == ThemeList.end() ? nullptr : &*found;
}
int CardBookAlbum::AddSlot(CardBookChart& chart, const CardBookSlot& slot) {
    CardBookTheme* theme = GetTheme(slot.Data->data.theme);
    return theme ? theme->AddSlot(chart, slot) : 0;
}
void CardBookAlbum::Sort() {
    // The code breaks ties between equal indexes: (2, 10) comes before (2, 11), and (1, 99) before
    // both.
    std::ranges::sort(ThemeList, {},
                      [](auto& theme) { return std::pair(theme.Data->data.index, theme.Data->data.code); });
    for (auto& theme : ThemeList) theme.Sort();
}
void CardBookAlbum::SaveSync(std::vector<std::string>& newCardCodes) const {
    for (auto& theme : ThemeList) theme.SaveSync(newCardCodes);
}
bool CardBookAlbum::LoadSync(const std::vector<std::string>& newCardCodes) {
    // Every theme has to be visited, even after a match, or the remaining themes would keep their
    // old marks.
    for (auto& theme : ThemeList) theme.LoadSync(newCardCodes);
    return IsNew();
}
void CardBookAlbum::HideNew() {
    for (auto& theme : ThemeList) theme.HideNew();
}
bool CardBookAlbum::IsNew() const { return std::ranges::any_of(ThemeList, &CardBookTheme::IsNew); }
void CardBookAlbum::Preload(const std::string& preloadKey) const {
    for (auto& theme : ThemeList) theme.Preload(preloadKey);
}

static int SumCounts(const std::vector<CardBookTheme>& themes, int (CardBookTheme::*getCount)() const) {
    return std::accumulate(themes.begin(), themes.end(), 0,
                           [=](int sum, auto& theme) { return sum + (theme.*getCount)(); });
}
int CardBookAlbum::GetCount() const { return SumCounts(ThemeList, &CardBookTheme::GetCount); }
int CardBookAlbum::GetMaxCount() const { return SumCounts(ThemeList, &CardBookTheme::GetMaxCount); }

}
