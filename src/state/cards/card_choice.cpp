/*
 * Decides which inventory cards the player can pick on a given screen, and in what order, and
 * previews the result of a level-up. The sort and filter settings are read from the device's
 * preferences on each call, so a changed setting takes effect the next time the list is built. A
 * card must first pass the rules of the current state, then the player's filters, and the
 * remaining cards are sorted.
 */
#include "state/cards/card_choice.h"

#include "foundation/preferences.h"
#include "foundation/text/serialization.h"

#include <algorithm>
#include <climits>

namespace velmorine {

using Inventory = InventoryControl;

namespace {

constexpr const char* ascendingKey = "inven_ascending";
constexpr const char* gradeAscendingKey = "inven_grade_ascending";
constexpr const char* equipSortKey = "inven_category_equipsort";
constexpr const char* baseSortKey = "inven_BaseSort_type";
// Indexed by the number of the FilterCriterion, so the order must match that enumeration.
constexpr const char* filterKeys[] = {"inven_Member_type_list", "inven_Attribute_type_list", "inven_Skill_type_list",
                                      "RecommendMember", "RecommendAttribute"};
const CardChoice::Filter acceptAll{0};

// The default applies only if nothing is stored. Any stored text other than exactly "True" counts
// as false, even if the default is true.
bool LoadFlag(const char* settingKey, bool defaultValue) {
    return Preferences::GetText(settingKey, defaultValue ? "True" : "False") == "True";
}

// Whether the card can be placed in this slot of the selected unit. A unit can't contain two cards of the same artist.
bool FitsUnit(const Card& card, int slot) {
    const Unit* unit = Inventory::SelectedUnit();
    // Without a selected unit or a valid slot, such as the default of -1, there is nothing to
    // conflict with.
    if (!unit || slot < 0 || slot >= Unit::unitCount) return true;
    const CardRef& replacedCard = unit->cards[size_t(slot)];
    if (replacedCard && replacedCard->ObjectId() == card.ObjectId()) return false;
    // The replaced card leaves the unit, so its artist may come back in the same slot. If slot 2
    // holds a card of artist 7, another card of artist 7 fits slot 2 but not slot 0.
    const bool replacesSameMember = replacedCard && replacedCard->IsSameCard(card);
    return replacesSameMember ||
           std::ranges::none_of(unit->cards, [&](const CardRef& other) { return other && other->IsSameCard(card); });
}

bool IsSelectable(InventoryState state, const Card& card, const Card* selectedCard, int slot) {
    using enum InventoryState;
    // Whether the card may be used up. Locked cards, cards in units and the selected card itself
    // are kept.
    const auto isSpendable = [&] {
        return !card.IsLock() && !Inventory::IsEquipAllUnit(card) &&
               !(selectedCard && selectedCard->ObjectId() == card.ObjectId());
    };
    switch (state) {
        case Top: return false;
        case Unit:
        case Info: return true;
        case CardSelect: return FitsUnit(card, slot);
        case Sell: return isSpendable() && !card.IsMaxLevel();
        // Levelup and Upgrade choose in two steps: without a selected card, this picks the card to
        // improve, and afterwards the cards to spend on it. A card at its maximum level can't be
        // improved further here, but it can serve as material.
        case Levelup: return selectedCard ? isSpendable() : !card.IsMaxLevel();
        case Upgrade:
            // The card to spend must match the selected one in code, grade and level. The card to
            // upgrade must be at its maximum level and not yet have grade R.
            return selectedCard
                       ? isSpendable() && card.IsSameCard(*selectedCard) && card.Grade() == selectedCard->Grade() &&
                             card.Level() == selectedCard->Level() && card.Code() == selectedCard->Code()
                       : card.IsMaxLevel() && card.Grade() != CardGrade::R;
    }
    return false;
}

// Returns the card's skill type as a number, for filtering. Cards without a skill count as SkillType::Non.
int SkillTypeNumber(const Card& card) {
    constexpr int noSkill = 4;
    return card.SkillData ? int(card.SkillData->SkillEffectType()) : noSkill;
}

int ChartIndex(const Card& card) {
    const BookChart* chart = card.Data ? card.Data->ChartData() : nullptr;
    // Cards without a chart go to the end of a group with equal sort keys.
    return chart ? int(chart->data.index) : INT_MAX;
}

using SortKeys = std::array<int64_t, 3>;  // later keys only break ties
SortKeys GetSortKeys(const Card& card, CardChoice::SortType type) {
    const int grade = int(card.Grade()), level = card.Level();
    using enum CardChoice::SortType;
    // Keys that are left out become 0, so E_GRADE with grade 3 and level 40 gives {3, 40, 0}.
    switch (type) {
        case E_GRADE: return {grade, level};
        case E_LEVEL: return {level, grade};
        case E_HP: return {card.Energy(), grade, level};
        case E_POWER: return {card.Score(), grade, level};
        case E_AVAILABILITY: return {card.ObjectId()};
    }
    // An unknown sort type makes all keys equal, which leaves the order to the tie-breakers in
    // Sort().
    return {};
}

void Sort(CardList& cards, CardChoice::SortType type, bool largestFirst) {
    struct Entry {
        SortKeys keys;
        int chartIndex;
        CardRef card;
    };
    std::vector<Entry> entries;
    entries.reserve(cards.size());
    // Braced values are evaluated from left to right, so both functions read the card before it is
    // moved away. Computing the keys here also saves repeating it for each comparison.
    for (CardRef& card : cards) entries.push_back({GetSortKeys(*card, type), ChartIndex(*card), std::move(card)});
    std::ranges::sort(entries, [&](const Entry& left, const Entry& right) {
        if (left.keys != right.keys) return largestFirst ? left.keys > right.keys : left.keys < right.keys;
        // Ties are in ascending order whichever direction the keys use: chart index 1 comes before
        // 4 either way. The object ID then settles cards with the same index.
        return std::pair(left.chartIndex, left.card->ObjectId()) < std::pair(right.chartIndex, right.card->ObjectId());
    });
    for (size_t i = 0; i < cards.size(); ++i) cards[i] = std::move(entries[i].card);
}

}

bool CardChoice::isAscending() { return LoadFlag(ascendingKey, true); }
void CardChoice::SetAscending(bool isOn) { Preferences::SetText(ascendingKey, isOn ? "True" : "False"); }
bool CardChoice::IsGradeAscending() { return LoadFlag(gradeAscendingKey, true); }
void CardChoice::SetGradeAscending(bool isOn) { Preferences::SetText(gradeAscendingKey, isOn ? "True" : "False"); }
bool CardChoice::isEquipSort() { return LoadFlag(equipSortKey, false); }
void CardChoice::SetEquipSort(bool isOn) { Preferences::SetText(equipSortKey, isOn ? "True" : "False"); }
CardChoice::SortType CardChoice::BaseSortType() { return SortType(Preferences::GetInt(baseSortKey)); }
void CardChoice::SetBaseSortType(SortType type) { Preferences::SetInt(baseSortKey, int(type)); }

CardChoice::Filter CardChoice::FilterOf(FilterCriterion criterion) {
    const Filter filter = MiscUtility::Deserialize(Preferences::GetText(filterKeys[int(criterion)]));
    // An empty filter would match nothing, so a missing or empty setting is read as accepting
    // everything.
    return filter.empty() ? acceptAll : filter;
}
void CardChoice::SetFilter(FilterCriterion criterion, const Filter& filter) {
    Preferences::SetText(filterKeys[int(criterion)], MiscUtility::Serialize(filter));
}
void CardChoice::ResetFilters() {
    for (FilterCriterion criterion : {FilterCriterion::Member, FilterCriterion::Attribute, FilterCriterion::Skill})
        SetFilter(criterion, acceptAll);
}
bool CardChoice::MatchesFilter(const Filter& filter, int value) {
    // Stored values are shifted by 1 to leave 0 free for "everything". The filter {5} accepts the
    // value 4, which is what SkillTypeNumber() returns for a card without a skill.
    return std::ranges::any_of(filter, [&](int32_t accepted) { return accepted == 0 || accepted == value + 1; });
}

CardList CardChoice::GetSelectableCards(InventoryState state, const CardRef& selectedCard, int slot) {
    const Filter memberFilter = FilterOf(FilterCriterion::Member),
                 attributeFilter = FilterOf(FilterCriterion::Attribute), skillFilter = FilterOf(FilterCriterion::Skill);
    const bool equippedFirst = isEquipSort(), largestFirst = isAscending();
    CardList equippedCards, selectableCards;
    for (const CardRef& card : Inventory::CardMap) {
        if (!card->Data || card->IsBenefit() || !IsSelectable(state, *card, selectedCard.get(), slot)) continue;
        // Cards in units skip the filters but not IsSelectable(). When cards are chosen to be sold
        // or spent, that check has already removed them, so this group stays empty.
        if (equippedFirst && Inventory::IsEquipAllUnit(*card)) equippedCards.push_back(card);
        else if (MatchesFilter(attributeFilter, card->Attribute()) && MatchesFilter(memberFilter, card->ArtistCode()) &&
                 MatchesFilter(skillFilter, SkillTypeNumber(*card)))
            selectableCards.push_back(card);
    }
    // Cards in units are sorted by grade whatever sort type the player has chosen, but they share
    // its direction.
    Sort(equippedCards, SortType::E_GRADE, largestFirst), Sort(selectableCards, BaseSortType(), largestFirst);
    selectableCards.insert(selectableCards.begin(), equippedCards.begin(), equippedCards.end());
    return selectableCards;
}

LevelupPreview::LevelupPreview(const Card& card, const CardList& materials) {
    for (const CardRef& material : materials) {
        materialExp += card.GetMaterialExp(*material);
        price += growth::DiscountedPrice(material->MaterialPrice(), Inventory::DiscountEventValue);
    }
    const int totalExp = card.AccrueExp() + materialExp;
    // These values remain if there is no balance data for the new total. The gains then stay 0.
    exp = card.Exp(), maxExp = card.MaxExp(), isMaxLevel = card.IsMaxLevel();
    const CardBalance* newStats =
        CardBalanceDataWrapper::GetDataWithAccrueExp(card.Grade(), card.Entity.growthType, totalExp);
    if (!newStats) return;
    const CardBalanceData& stats = newStats->data;
    levelGain = std::max(0, stats.level - card.Level());
    // Turns total experience into progress within the level. With 900 accrued and 350 from
    // materials, the total is 1250. If the new level starts at 1200 and needs 300, this shows 50
    // of 300.
    exp = totalExp - stats.cardAccrueExp, maxExp = stats.cardExp;
    scoreGain =
        std::max(0, growth::CardScore(stats, card.Data ? card.Data->data.type : CardType::Normal) - card.Score());
    energyGain = std::max(0, stats.energy - card.Energy());
    isMaxLevel = card.Level() + levelGain >= card.MaxLevel();
}

}
