/*
 * Checks which cards the inventory offers in each state, in what order, and what a level-up would
 * yield. The cards are looked up in the static InventoryControl, so the constructor copies them
 * there before it changes them, and the destructor clears it. Expected results are strings of ids,
 * which stay readable because each id has one digit.
 */
#include "state/cards/card_choice.h"

#include "cards_test.h"

namespace velmorine {

using Inventory = InventoryControl;
using FilterCriterion = CardChoice::FilterCriterion;

// Cards 1 to 5 show members 0 to 4. Card 6 is another copy of card 1, and 7 of card 2. Cards 2, 3 and 7 have reached
// the maximum level, 3 is locked, and 4 is in a unit.
struct CardChoiceTest : CardsTest {
    CardChoiceTest() {
        for (int id = 1; id <= 5; ++id) AddCard(id, int16_t(10 + id - 1));
        AddCard(6, 10), AddCard(7, 11);
        Inventory::CardMap = cards;
        for (int id : {2, 3, 7}) {
            // Level 2, reached with 100 experience, is the maximum for these cards of grade C.
            CardEntity entity = Card(id)->Entity;
            entity.level = 2, entity.exp = 100;
            Card(id)->SetAccount(entity);
        }
        Card(3)->Entity.isLock = true;
        Inventory::DisplayUnitList = {Unit({.objectId = 1}, cards)};
        Inventory::DisplayUnitList[0].cards[1] = Card(4);
        Inventory::SelectUnitIndex(0);
    }
    ~CardChoiceTest() override { Inventory::CardMap = {}, Inventory::DisplayUnitList.clear(); }

    static CardRef Card(int64_t id) { return Inventory::GetCard(id); }
    static std::string SelectableCardIds(InventoryState state, int64_t selectedId = 0, int slot = -1) {
        std::string ids;
        for (const CardRef& card : CardChoice::GetSelectableCards(state, selectedId ? Card(selectedId) : nullptr, slot))
            ids += std::to_string(card->ObjectId());
        return ids;
    }
};

TEST_F(CardChoiceTest, OffersUsableCardsInEachState) {
    using enum InventoryState;
    CardChoice::SetBaseSortType(CardChoice::SortType::E_AVAILABILITY), CardChoice::SetAscending(false);
    // Sell leaves out cards that are at the maximum level, locked or in a unit. Levelup offers
    // cards below the maximum, or, once card 1 is chosen, material for it, which may be at the
    // maximum. Upgrade offers cards at the maximum, or only further copies of the chosen one: 7
    // for 2. CardSelect leaves out card 4, which is in the unit.
    const struct {
        InventoryState state;
        int64_t selectedId;
        int slot;
        const char* cardIds;
    } cases[] = {{Top, 0, -1, ""},         {Info, 0, -1, "1234567"},     {Sell, 0, -1, "156"},
                 {Levelup, 0, -1, "1456"}, {Levelup, 1, -1, "2567"},     {Upgrade, 0, -1, "237"},
                 {Upgrade, 2, -1, "7"},    {CardSelect, 0, 0, "123567"}, {CardSelect, 0, 1, "123567"}};
    for (auto& testCase : cases)
        EXPECT_EQ(SelectableCardIds(testCase.state, testCase.selectedId, testCase.slot), testCase.cardIds)
            << int(testCase.state);
}

TEST_F(CardChoiceTest, FiltersAndSortsCards) {
    // Filter value n stands for member n - 1, so 1, 2 and 4 keep cards 1, 2, 4, 6 and 7.
    CardChoice::SetFilter(FilterCriterion::Member, {1, 2, 4});
    EXPECT_EQ(SelectableCardIds(InventoryState::Info), "27146") << "sorted by level, then by id";
    // This turns the levels round, but ids still rise within a level.
    CardChoice::SetAscending(false);
    EXPECT_EQ(SelectableCardIds(InventoryState::Info), "14627");
    CardChoice::SetEquipSort(true), CardChoice::SetFilter(FilterCriterion::Member, {1});
    EXPECT_EQ(SelectableCardIds(InventoryState::Info), "416") << "cards in a unit come first, whatever the filters are";
    CardChoice::ResetFilters(), CardChoice::SetEquipSort(false), CardChoice::SetFilter(FilterCriterion::Skill, {1});
    EXPECT_EQ(SelectableCardIds(InventoryState::Info), "");
    // A stored filter that can't be read counts as no filter.
    Preferences::SetText("inven_Skill_type_list", "damaged");
    EXPECT_EQ(SelectableCardIds(InventoryState::Info).size(), 7u);
}

TEST_F(CardChoiceTest, PreviewsLevelUp) {
    const LevelupPreview firstPreview(*Card(1), {Card(5)});
    EXPECT_EQ(std::tuple(firstPreview.levelGain, firstPreview.exp, firstPreview.maxExp, firstPreview.isMaxLevel),
              std::tuple(0, 60, 100, false));
    // Card 5 gives 60, and card 6, a copy of card 1, gives 60 plus 10%: 126 in all. That passes
    // the 100 needed for level 2, the last one.
    const LevelupPreview secondPreview(*Card(1), {Card(5), Card(6)});
    EXPECT_EQ(std::tuple(secondPreview.levelGain, secondPreview.materialExp, secondPreview.energyGain,
                         secondPreview.isMaxLevel),
              std::tuple(1, 126, 9, true));
    EXPECT_EQ(LevelupPreview(*Card(1), {}).levelGain, 0);
}

}
