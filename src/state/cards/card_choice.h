#pragma once
#include "state/cards/inventory_control.h"

namespace velmorine {

// Which of the player's cards a state of the inventory offers, and in which order. The device keeps how she likes it.
class CardChoice {
public:
    enum class SortType { E_GRADE, E_LEVEL, E_HP, E_POWER, E_AVAILABILITY };
    using Filter = std::vector<int32_t>;  // what passes, each number plus one; with a 0 among them everything does

    static bool isAscending();  // the larger values come first
    static void SetAscending(bool isOn);
    static bool IsGradeAscending();  // what a button for the grades flips; E_GRADE goes by isAscending
    static void SetGradeAscending(bool isOn);
    static bool isEquipSort();  // cards in a unit come before all others, unfiltered
    static void SetEquipSort(bool isOn);
    static SortType BaseSortType();
    static void SetBaseSortType(SortType type);
    enum class By { Member, Attribute, Skill, RecommendMember, RecommendAttribute };
    static Filter FilterOf(By what);
    static void SetFilter(By what, const Filter& filter);
    static void ShowAll();  // of the list's three filters
    static bool Passes(const Filter& filter, int number);

    // `slot` is that of the chosen unit, in the state CardSelect.
    static CardList Of(InventoryState state, const CardRef& selected, int slot = -1);
};

// What a card would become with these materials, and for how much.
struct LevelupPreview {
    LevelupPreview(const Card& card, const CardList& materials);
    int level = 0;            // more levels, as are score and energy
    int exp = 0, maxExp = 0;  // within the level that it reaches
    int materialExp = 0, price = 0;
    int score = 0, energy = 0;
    bool isMaxLevel = false;
};

}
