#include "state/cards/card_choice.h"

#include "foundation/preferences.h"
#include "foundation/text/serialization.h"

#include <algorithm>
#include <climits>

namespace velmorine {

using Inventory = InventoryControl;

namespace {

constexpr const char* kAscending = "inven_ascending";
constexpr const char* kGradeAscending = "inven_grade_ascending";
constexpr const char* kEquipSort = "inven_category_equipsort";
constexpr const char* kBaseSort = "inven_BaseSort_type";
constexpr const char* kFilters[] = {"inven_Member_type_list", "inven_Attribute_type_list", "inven_Skill_type_list",
                                    "RecommendMember", "RecommendAttribute"};

bool GetFlag(const char* key, bool otherwise) {
    return Preferences::GetText(key, otherwise ? "True" : "False") == "True";
}

// Whether a card can be placed in the slot. A unit can't contain the same member twice.
bool FitsUnit(const Card& card, int slot) {
    const Unit* unit = Inventory::SelectedUnit();
    if (!unit || slot < 0 || slot >= Unit::unitCount) return true;
    const CardRef& edited = unit->cards[size_t(slot)];
    if (edited && edited->ObjectId() == card.ObjectId()) return false;
    const bool isReplaced = edited && edited->IsSameCard(card);
    return isReplaced ||
           std::ranges::none_of(unit->cards, [&](const CardRef& other) { return other && other->IsSameCard(card); });
}

bool IsOffered(InventoryState state, const Card& card, const Card* selected, int slot) {
    using enum InventoryState;
    const auto isFree = [&] {
        return !card.IsLock() && !Inventory::IsEquipAllUnit(card) &&
               !(selected && selected->ObjectId() == card.ObjectId());
    };
    switch (state) {
        case Top: return false;
        case Unit:
        case Info: return true;
        case CardSelect: return FitsUnit(card, slot);
        case Sell: return isFree() && !card.IsMaxLevel();
        case Levelup: return selected ? isFree() : !card.IsMaxLevel();
        case Upgrade:
            return selected ? isFree() && card.IsSameCard(*selected) && card.Grade() == selected->Grade() &&
                                  card.Level() == selected->Level() && card.Code() == selected->Code()
                            : card.IsMaxLevel() && card.Grade() != CardGrade::R;
    }
    return false;
}

// Cards without a skill count as SkillType::Non.
int SkillNumber(const Card& card) {
    constexpr int none = 4;
    return card.SkillData ? int(card.SkillData->SkillEffectType()) : none;
}

int ChartIndex(const Card& card) {
    const BookChart* chart = card.Data ? card.Data->ChartData() : nullptr;
    return chart ? int(chart->data.index) : INT_MAX;
}

using Keys = std::array<int64_t, 3>;  // compared in this order
Keys KeysOf(const Card& card, CardChoice::SortType type) {
    const int grade = int(card.Grade()), level = card.Level();
    using enum CardChoice::SortType;
    switch (type) {
        case E_GRADE: return {grade, level};
        case E_LEVEL: return {level, grade};
        case E_HP: return {card.Energy(), grade, level};
        case E_POWER: return {card.Score(), grade, level};
        case E_AVAILABILITY: return {card.ObjectId()};
    }
    return {};
}

void Sort(CardList& cards, CardChoice::SortType type, bool isAscending) {
    struct Place {
        Keys keys;
        int chart;
        CardRef card;
    };
    std::vector<Place> places;
    places.reserve(cards.size());
    for (CardRef& card : cards) places.push_back({KeysOf(*card, type), ChartIndex(*card), std::move(card)});
    std::ranges::sort(places, [&](const Place& one, const Place& other) {
        if (one.keys != other.keys) return isAscending ? one.keys > other.keys : one.keys < other.keys;
        return std::pair(one.chart, one.card->ObjectId()) < std::pair(other.chart, other.card->ObjectId());
    });
    for (size_t i = 0; i < cards.size(); ++i) cards[i] = std::move(places[i].card);
}

}

bool CardChoice::isAscending() { return GetFlag(kAscending, true); }
void CardChoice::SetAscending(bool isOn) { Preferences::SetText(kAscending, isOn ? "True" : "False"); }
bool CardChoice::IsGradeAscending() { return GetFlag(kGradeAscending, true); }
void CardChoice::SetGradeAscending(bool isOn) { Preferences::SetText(kGradeAscending, isOn ? "True" : "False"); }
bool CardChoice::isEquipSort() { return GetFlag(kEquipSort, false); }
void CardChoice::SetEquipSort(bool isOn) { Preferences::SetText(kEquipSort, isOn ? "True" : "False"); }
CardChoice::SortType CardChoice::BaseSortType() { return SortType(Preferences::GetInt(kBaseSort)); }
void CardChoice::SetBaseSortType(SortType type) { Preferences::SetInt(kBaseSort, int(type)); }

CardChoice::Filter CardChoice::FilterOf(By what) {
    const Filter filter = MiscUtility::Deserialize(Preferences::GetText(kFilters[int(what)]));
    return filter.empty() ? Filter{0} : filter;
}
void CardChoice::SetFilter(By what, const Filter& filter) {
    Preferences::SetText(kFilters[int(what)], MiscUtility::Serialize(filter));
}
void CardChoice::ShowAll() {
    for (By what : {By::Member, By::Attribute, By::Skill}) SetFilter(what, {0});
}
bool CardChoice::Passes(const Filter& filter, int number) {
    return std::ranges::any_of(filter, [&](int32_t passes) { return passes == 0 || passes == number + 1; });
}

CardList CardChoice::Of(InventoryState state, const CardRef& selected, int slot) {
    const Filter members = FilterOf(By::Member), attributes = FilterOf(By::Attribute), skills = FilterOf(By::Skill);
    const bool equippedFirst = isEquipSort(), larger = isAscending();
    CardList equipped, cards;
    for (const CardRef& card : Inventory::CardMap) {
        if (!card->Data || card->IsBenefit() || !IsOffered(state, *card, selected.get(), slot)) continue;
        if (equippedFirst && Inventory::IsEquipAllUnit(*card)) equipped.push_back(card);
        else if (Passes(attributes, card->Attribute()) && Passes(members, card->ArtistCode()) &&
                 Passes(skills, SkillNumber(*card)))
            cards.push_back(card);
    }
    Sort(equipped, SortType::E_GRADE, larger), Sort(cards, BaseSortType(), larger);
    cards.insert(cards.begin(), equipped.begin(), equipped.end());
    return cards;
}

LevelupPreview::LevelupPreview(const Card& card, const CardList& materials) {
    for (const CardRef& material : materials) {
        materialExp += card.GetMaterialExp(*material);
        price += growth::PriceOf(material->MaterialPrice(), Inventory::DiscountEventValue);
    }
    const int total = card.AccrueExp() + materialExp;
    exp = card.Exp(), maxExp = card.MaxExp(), isMaxLevel = card.IsMaxLevel();
    const CardBalance* reached =
        CardBalanceDataWrapper::GetDataWithAccrueExp(card.Grade(), card.Entity.growthType, total);
    if (!reached) return;
    const CardBalanceData& row = reached->data;
    level = std::max(0, row.level - card.Level());
    exp = total - row.cardAccrueExp, maxExp = row.cardExp;
    score = std::max(0, growth::ScoreOf(row, card.Data ? card.Data->data.type : CardType::Normal) - card.Score());
    energy = std::max(0, row.energy - card.Energy());
    isMaxLevel = card.Level() + level >= card.MaxLevel();
}

}
