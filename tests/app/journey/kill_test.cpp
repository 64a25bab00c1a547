#include "app/journey/journey.h"

#include <random>

namespace velmorine {
namespace {

struct KillTest : Journey {  // a player with plenty of currency
    KillTest() : Journey(true) {}
};

}

// Restarts the game at six random moments, as if it had been killed. To test more moments, use --gtest_repeat.
TEST_F(KillTest, PurchasesAreCompletedOrNeverMade) {
    ASSERT_TRUE(ReachesLobby());
    std::mt19937 random(std::random_device{}());
    std::uniform_real_distribution<double> delayRange(0, 1);
    for (int kill = 0; kill < 6; ++kill) {
        const int diamonds = UserControl::Diamond(), cards = InventoryControl::CardCount();
        ASSERT_TRUE(Press("btnGocha") && Reaches(SCENE_TYPE::Store) && ClosesAllPopups() && Press("TabCardPack"));
        ASSERT_TRUE(Press("OnBuy"));
        const bool isConfirmed = player.Press("btnOk");
        const double killDelay = delayRange(random);
        SCOPED_TRACE(killDelay);
        player.Run(killDelay);

        Preferences::Load();  // discards unsaved preferences, as killing the game would
        Restart::Open(), player.Run(0.5);
        ASSERT_TRUE(ReachesLobby());
        const int diamondsSpent = diamonds - UserControl::Diamond(),
                  cardsReceived = InventoryControl::CardCount() - cards;
        EXPECT_EQ(diamondsSpent > 0, cardsReceived > 0)
            << diamondsSpent << " diamonds for " << cardsReceived << " cards";
        EXPECT_LE(cardsReceived, 1);
        if (!isConfirmed) EXPECT_EQ(cardsReceived, 0);
    }
}

}
