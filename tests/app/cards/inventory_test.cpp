/*
 * Runs a chain of card operations on the five starting cards, writes the resulting points, cards
 * and units into a text, loads the same data from the server and expects the same text again. A
 * difference points to an operation whose local update doesn't match the server's.
 */
#include "app/game_test.h"
#include "masterdata/player/user_control.h"
#include "state/cards/inventory_control.h"
#include "wire/response_code.h"

namespace velmorine {

// After card operations such as levelling up or selling, the game updates its own data instead of loading it again. The
// result must match the server's data.
TEST_F(GameTest, CalculatesCardsLikeServer) {
    using Inventory = InventoryControl;
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    ASSERT_EQ(Inventory::CardCount(), 5);
    // The order of the cards and units is part of the text, so it must survive the reload as well.
    const auto describeCards = [] {
        std::string description = std::to_string(UserControl::RhythmPoint());
        for (auto& card : Inventory::CardMap)
            description += fmt::format(" {}:{}:{}:{}:{}", card->Code(), card->Level(), card->AccrueExp(), card->Score(),
                                       card->IsEquip());
        for (auto& unit : Inventory::DisplayUnitList) description += fmt::format(" {}/{}", unit.Power, unit.Health);
        return description;
    };

    // A copy keeps the indexes below fixed while selling and levelling up remove cards from the
    // inventory.
    const CardList cards(Inventory::CardMap.begin(), Inventory::CardMap.end());
    // Empties slots 1 to 4 and leaves slot 0 as it is; the next call sends the unit to the server.
    for (int slot = 1; slot < 5; ++slot) Inventory::SetUnitCard(0, slot, nullptr);
    EXPECT_EQ(ValueOf(Inventory::SetCardList(Inventory::SelectedUnitCode())), ResponseCode::OK);
    EXPECT_EQ(ValueOf(Inventory::MulitEquip(cards)), ResponseCode::OK);
    EXPECT_EQ(ValueOf(Inventory::Unequip(cards[0])), ResponseCode::OK);
    // The lock makes the following sale fail, so this card is still there at the end.
    EXPECT_EQ(ValueOf(Inventory::Lock(cards[1])), ResponseCode::OK);
    EXPECT_EQ(ValueOf(Inventory::Sell({cards[1]})), ResponseCode::LOCKED_CARD);
    const auto levelup = ValueOf(Inventory::Intensify(cards[0], {cards[2], cards[3]}));
    EXPECT_EQ(levelup.code, ResponseCode::OK);
    EXPECT_EQ(levelup.result.size(), 2);
    EXPECT_EQ(ValueOf(Inventory::Sell({cards[4]})), ResponseCode::OK);

    const std::string previousDescription = describeCards();
    EXPECT_TRUE(ValueOf(UserControl::UpdatePlayerInfo()));
    EXPECT_EQ(ValueOf(Inventory::GetCardList(UserControl::ObjectId())), ResponseCode::OK);
    Inventory::Open();
    EXPECT_EQ(describeCards(), previousDescription);
    // Of the five cards, two went into the level-up and one was sold, which leaves cards 0 and 1.
    EXPECT_EQ(Inventory::CardCount(), 2);
}

}
