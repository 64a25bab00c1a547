#pragma once
#include "state/cards/inventory_control.h"

namespace velmorine {

// Filters and sorts cards for the inventory screen. The player's filters and sort order are stored on the device.
class CardChoice {
public:
    enum class SortType { E_GRADE, E_LEVEL, E_HP, E_POWER, E_AVAILABILITY };
    // The accepted values, each increased by 1. The value 0 accepts everything.
    using Filter = std::vector<int32_t>;

    static bool isAscending();  // despite its name, true sorts in descending order
    static void SetAscending(bool isOn);
    static bool IsGradeAscending();  // stored on the device, but has no effect on sorting
    static void SetGradeAscending(bool isOn);
    static bool isEquipSort();  // if true, cards in units come first, regardless of the filters
    static void SetEquipSort(bool isOn);
    static SortType BaseSortType();
    static void SetBaseSortType(SortType type);
    enum class FilterCriterion { Member, Attribute, Skill, RecommendMember, RecommendAttribute };
    static Filter FilterOf(FilterCriterion criterion);
    static void SetFilter(FilterCriterion criterion, const Filter& filter);
    static void ResetFilters();
    static bool MatchesFilter(const Filter& filter, int value);

    // `slot` is the slot to fill in the selected unit. It is only used in the state CardSelect.
    static CardList GetSelectableCards(InventoryState state, const CardRef& selectedCard, int slot = -1);
};

// Previews a level-up: what it costs, and what the card gains if the result for every material is GOOD.
struct LevelupPreview {
    LevelupPreview(const Card& card, const CardList& materials);
    int levelGain = 0, scoreGain = 0, energyGain = 0;
    int exp = 0, maxExp = 0;  // experience within the new level, and the amount needed to complete it
    int materialExp = 0, price = 0;
    bool isMaxLevel = false;
};

}
