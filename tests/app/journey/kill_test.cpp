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
    ASSERT_TRUE(Arrives());
    std::mt19937 chance(std::random_device{}());
    std::uniform_real_distribution<double> seconds(0, 1);
    for (int kill = 0; kill < 6; ++kill) {
        const int diamonds = UserControl::Diamond(), cards = InventoryControl::CardCount();
        ASSERT_TRUE(Press("btnGocha") && Reaches(SCENE_TYPE::Store) && ClosesAllPopups() && Press("TabCardPack"));
        ASSERT_TRUE(Press("OnBuy"));
        const bool isAsked = player.Press("btnOk");
        const double after = seconds(chance);
        SCOPED_TRACE(after);
        player.Run(after);

        Preferences::Load();  // discards unsaved preferences, like a kill
        Restart::Open(), player.Run(0.5);
        ASSERT_TRUE(Arrives());
        const int paid = diamonds - UserControl::Diamond(), got = InventoryControl::CardCount() - cards;
        EXPECT_EQ(paid > 0, got > 0) << paid << " diamonds for " << got << " cards";
        EXPECT_LE(got, 1);
        if (!isAsked) EXPECT_EQ(got, 0);
    }
}

}
