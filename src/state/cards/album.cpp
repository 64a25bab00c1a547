/*
 * Fills one slot per album member with a card and derives the team's grade, theme and bonus from
 * the filled slots. The constructor sizes the slots first, because FindSlot() checks against that
 * size, and then fills them from either the equipped cards or the strongest cards of the weekly
 * league's theme. Later changes to a slot end in BonusCheck(), which recalculates the results from
 * all slots. EquipCard() and UnequipCard() also update the cards' equip flags and send a
 * notification, while RemoveCard() does neither.
 */
#include "state/cards/album.h"

#include "basic/tunables/inventory.h"
#include "foundation/event/broadcast_tunnel.h"
#include "state/events/league_weekly_control.h"

#include <algorithm>
#include <cmath>
#include <tuple>

namespace velmorine {
namespace {

using Settings = InventoryTunables;
// The table holds pointers, so BonusCheck() reads the tunables' current values on each call.
constexpr int* bonusSettings[][4] = {
    // Bonus settings: one row per team grade (C, B, A, S, R, N), one column per theme level.
    {&Settings::AlbumGradeThemeBonusC0, &Settings::AlbumGradeThemeBonusC1, &Settings::AlbumGradeThemeBonusC2,
     &Settings::AlbumGradeThemeBonusC3},
    {&Settings::AlbumGradeThemeBonusB0, &Settings::AlbumGradeThemeBonusB1, &Settings::AlbumGradeThemeBonusB2,
     &Settings::AlbumGradeThemeBonusB3},
    {&Settings::AlbumGradeThemeBonusA0, &Settings::AlbumGradeThemeBonusA1, &Settings::AlbumGradeThemeBonusA2,
     &Settings::AlbumGradeThemeBonusA3},
    {&Settings::AlbumGradeThemeBonusS0, &Settings::AlbumGradeThemeBonusS1, &Settings::AlbumGradeThemeBonusS2,
     &Settings::AlbumGradeThemeBonusS3},
    {&Settings::AlbumGradeThemeBonusR0, &Settings::AlbumGradeThemeBonusR1, &Settings::AlbumGradeThemeBonusR2,
     &Settings::AlbumGradeThemeBonusR3},
    {&Settings::AlbumGradeThemeBonusN0, &Settings::AlbumGradeThemeBonusN1, &Settings::AlbumGradeThemeBonusN2,
     &Settings::AlbumGradeThemeBonusN3},
};

}

Album::Album(AlbumInfo& data, const CardMap& cards, bool isAppoint) : Data(&data) {
    SetupArtists();
    Cards.resize(Artists.size());
    isAppoint ? SetupAppointMusicCards(cards) : SetupCards(cards);
}

void Album::SetupArtists() {
    Artists.resize(std::max<int16_t>(Data->MemberCount(), 0));
    for (const CardDesign& card : CardDataWrapper::CardList()) {
        if (card.data.album != Data->Code()) continue;
        Artist* artist = card.ArtistData();
        // A missing artist gives -1, which wraps to the largest size_t, so the range check below
        // rejects it together with negative and too large indexes. The first card listed for a
        // slot decides its artist.
        const size_t slot = artist ? artist->data.index : -1;
        if (slot >= Artists.size() || Artists[slot]) continue;
        Artists[slot] = artist;
        const auto position = artist->data.position;
        if (position && !std::ranges::count(Summary, *position)) Summary.push_back(*position);
    }
    std::ranges::sort(Summary);
}

int Album::FindSlot(const Card& card) const {
    const Artist* artist = card.AlbumCode() == Data->Code() ? card.Data->ArtistData() : nullptr;
    const int slot = artist ? artist->data.index : -1;
    return slot < MemberCount() ? slot : -1;
}

void Album::SetupCards(const CardMap& cards) {
    for (const CardRef& card : cards)
        if (const int slot = card->IsEquip() ? FindSlot(*card) : -1; slot >= 0) {
            // If two equipped cards share a slot, the later one in map order stays. The theme of
            // the last card placed wins ties.
            Cards[slot] = card;
            BonusCheck(card->ThemeCode());
        }
}

void Album::SetupAppointMusicCards(const CardMap& cards) {
    const auto getStrength = [](const Card& card) {
        // Tuples compare from left to right, so the score only matters between equal grades. The
        // id is negated to favor the lower one: of two otherwise equal cards 7 and 9, card 7 wins
        // because -7 is greater than -9.
        return std::tuple(card.Grade(), card.Score(), GetCardValue(card), -card.ObjectId());
    };
    const int16_t requiredTheme = LeagueWeeklyControl::AppointThemeID();
    for (const CardRef& card : cards) {
        const int slot = card->ThemeCode() == requiredTheme ? FindSlot(*card) : -1;
        if (slot < 0 || (Cards[slot] && getStrength(*card) <= getStrength(*Cards[slot]))) continue;
        Cards[slot] = card;
        BonusCheck(requiredTheme);
    }
}

void Album::EquipCard(const CardRef& card) {
    const int slot = card ? FindSlot(*card) : -1;
    if (slot < 0) return;
    // The old flag is cleared before the new one is set, so equipping the card that already fills
    // the slot leaves it equipped.
    if (Cards[slot]) Cards[slot]->Entity.isEquip = false;
    Cards[slot] = card;
    card->Entity.isEquip = true;
    BonusCheck(card->ThemeCode());
    UpdateTunnel::Notify("com.corvanthel.inventory.card.equip");
}

void Album::UnequipCard(const CardRef& card) {
    const int slot = card ? FindSlot(*card) : -1;
    if (slot < 0 || !Cards[slot]) return;
    std::exchange(Cards[slot], nullptr)->Entity.isEquip = false;
    BonusCheck(card->ThemeCode());
    UpdateTunnel::Notify("com.corvanthel.inventory.card.unequip");
}

void Album::RemoveCard(const Card& card) {
    const int slot = FindSlot(card);
    // The ids must match because FindSlot() gives the same slot for other copies of the card, and
    // losing a spare copy must not empty it.
    if (slot < 0 || !Cards[slot] || Cards[slot]->ObjectId() != card.ObjectId()) return;
    Cards[slot] = nullptr;
    BonusCheck(card.ThemeCode());
}

void Album::BonusCheck(int16_t preferredTheme) {
    double gradeSum = 0;
    bool isFull = true;
    // How many cards each theme has, in order of first appearance.
    std::vector<std::pair<int16_t, int>> themeCounts;
    for (const CardRef& card : Cards) {
        if (!card) {
            isFull = false;
            continue;
        }
        gradeSum += card->GradeValue();
        auto themeCount = std::ranges::find(themeCounts, card->ThemeCode(), [](auto& entry) { return entry.first; });
        if (themeCount == themeCounts.end()) themeCount = themeCounts.insert(themeCount, {card->ThemeCode(), 0});
        ++themeCount->second;
    }
    // A team with an empty slot gets grade N. In a full team of four, grade values of 3, 3, 4 and
    // 4 look up the average 3.5.
    const CardGradeInfo* teamGrade = isFull ? CardGradeDataWrapper::IsContain(gradeSum / MemberCount()) : nullptr;
    Grade = teamGrade ? teamGrade->Grade() : CardGrade::N;

    std::pair<int16_t, int> mostCommonTheme{-1, 0};
    for (auto& themeCount : themeCounts)
        if (themeCount.second > mostCommonTheme.second ||
            (themeCount.second == mostCommonTheme.second && themeCount.first == preferredTheme))
            mostCommonTheme = themeCount;
    // Each card of the most common theme adds an equal share of the maximum level, and the sum is
    // rounded down. If the maximum were 3, four matching cards in five slots would give 0.6 * 4 =
    // 2.4, so level 2. The check for an empty list also prevents a division by zero slots.
    ThemeLevel = themeCounts.empty()
                     ? 0
                     : int(std::floor(float(Settings::MaxThemeLevel) / MemberCount() * mostCommonTheme.second));
    ThemeData = ThemeLevel >= 1 ? ThemeDataWrapper::GetData(mostCommonTheme.first) : nullptr;
    if (!ThemeData) ThemeLevel = 0;
    if (size_t(Grade) < std::size(bonusSettings) && ThemeLevel < 4) Bonus = *bonusSettings[int(Grade)][ThemeLevel];
}

void Album::Preload(const std::string& preloadKey) const {
    for (const CardRef& card : Cards)
        if (card) card->Preload(preloadKey, /*isLarge=*/false);
}

// IsSign() is also true for prism cards, so IsPrism() has to be tested first.
int Album::GetCardValue(const Card& card) { return card.IsPrism() ? 3 : card.IsSign() ? 2 : 1; }

}
