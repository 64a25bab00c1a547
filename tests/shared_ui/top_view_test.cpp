/*
 * Checks the top bar as a player sees it: the tests change the player, marks or store data, or
 * press buttons, then run frames and read the result back from the scene. TopViewTest adds a
 * visible bar to the shared fixture. Game time passes through player.Run, so the tests of
 * animations choose their run times to stop before or after a change.
 */
#include "foundation/time/time_extension.h"
#include "shared_ui/shared_ui_test.h"
#include "shell/overlay/loading_indicator.h"
#include "state/profile/achievement_control.h"
#include "support/layouts.h"

namespace velmorine {

struct TopViewTest : SharedUiTest {
    // The base constructor has loaded the layout, and bar is initialised before this body runs, so
    // Instance() can be dereferenced by then.
    TopViewTest() { bar.Show(), player.Run(); }
    TopView& bar = *TopView::Instance();
    std::string ShowCountdown(int64_t ms) {
        bar.UpdateRemainingTime(TimeExtension::MsToDateTime(ms));
        return player.Read("remainingTime");
    }
    bool IsVisible(const char* name) { return player.scene.root.Find(name)->isActive(); }
};

TEST_F(TopViewTest, ShowsPlayerData) {
    EXPECT_EQ(player.Read("nickname") + " " + player.Read("rank"), "Mina 2");
    EXPECT_EQ(player.Read("expNumber"), "1,234 / 5,000");
    // 1234 / 5000 = 0.2468. The amounts below add the plain and the free part: 3 + 10 = 13
    // headphones, while 123,456 + 20 diamonds are cut to 99,999.
    EXPECT_FLOAT_EQ(player.scene.root.Find("exp")->Get<host::Image>()->fill, 0.2468f);
    EXPECT_EQ(player.Read("diamond"), "99,999");
    EXPECT_EQ(player.Read("headphone") + player.Read("livePointNumberFull"), "13/20");
    UserControl::FreeRuby.Set(1020);
    EXPECT_EQ(player.Read("ruby"), "1,500");
    // 5100 is where level 3 begins. It is the last level, so there is no next one to count
    // towards.
    UserControl::SetExp(5100, false, false);
    EXPECT_EQ(player.Read("expNumber"), "MAX");

    // The text holds minutes and seconds: 272.5 s give 4:32, and 3661 s lose their full hour and
    // give 01:01. Dashes appear when both parts are 0, as for 999 ms or exactly one hour.
    EXPECT_EQ(ShowCountdown(272'500), "04:32");
    EXPECT_EQ(ShowCountdown(3'661'000), "01:01");
    EXPECT_EQ(ShowCountdown(999), "--:--");
    EXPECT_EQ(ShowCountdown(3'600'000), "--:--");
}

TEST_F(TopViewTest, MenuOpensScreensAndShowsBadges) {
    StoreControl::IsNewMark.Set(true);
    EXPECT_FALSE(IsVisible("menuMark"));
    AchievementControl::IsNewMark.Set(true);
    EXPECT_TRUE(IsVisible("menuMark"));
    EXPECT_TRUE(player.Press("OnSelect"));
    player.Run();
    // The open menu shows the mark on the entry itself, so the mark on the menu button goes away.
    EXPECT_FALSE(IsVisible("menuMark"));
    EXPECT_TRUE(IsVisible("achievementMark"));
    player.SaveScreenshot("top_menu");

    // The product's limit is 1. Bought once, it leaves nothing to recommend and the store opens on
    // Diamond; with 0 purchases it opens on Recommend.
    Recommend(5, 1);
    const LogListener log;  // hides the error about the missing store scene
    const auto returnToMenu = [this] { SceneControl::Open(), LoadingIndicator::Complete(), player.Run(0.1); };
    EXPECT_TRUE(player.Press("btnShop"));
    returnToMenu();
    EXPECT_EQ(StoreControl::TabType, StoreTab::Diamond);
    Recommend(5, 0);
    EXPECT_TRUE(player.Press("OnSelect"));
    player.Run();
    EXPECT_TRUE(player.Press("btnShop"));
    returnToMenu();
    EXPECT_EQ(StoreControl::TabType, StoreTab::Recommend);
    EXPECT_FALSE(IsVisible("expand"));
    player.Press("OnHeadphone");
    EXPECT_EQ(StoreControl::TabType, StoreTab::Headphone);
    // The marks are static, so they would still be set in later tests.
    AchievementControl::IsNewMark.Set(false), StoreControl::IsNewMark.Set(false);
}

TEST_F(TopViewTest, TouchLockCallsFunctionsUntilHidden) {
    int touches = 0;
    bar.ShowTouchLock();
    for (int i = 0; i < 2; ++i) bar.AddFunctionTouchLock([&] { ++touches; });
    player.Run(), player.Press("touchLock");
    EXPECT_EQ(touches, 2);
    bar.HideTouchLock(), player.Run();
    // Hiding the lock has dropped both functions, so the count stays at 2.
    bar.ShowTouchLock(), player.Run(), player.Press("touchLock");
    EXPECT_EQ(touches, 2);
}

TEST_F(TopViewTest, AnimatesSpentHeadphones) {
    std::string events;
    const auto startPayment = [&] {
        bar.PlayConsumeTicket(12, [&] { events += "end " + player.Read("headphone"); }, [&] { events += "leap "; });
    };
    startPayment(), player.Run(0.05);
    EXPECT_EQ(player.Read("headphone") + player.Read("headphoneAnimText"), "13");
    player.Run(0.2), player.SaveScreenshot("top_consume");
    player.Run(1);
    EXPECT_EQ(std::exchange(events, ""), "leap end 12");
    for (const bool isBarVisible : {false, true}) {  // the callbacks are called even if the bar is hidden
        UserControl::Close(), UserControl::Open(MakePlayer());
        isBarVisible ? bar.Show() : bar.Hide();
        startPayment(), player.Run(0.05), bar.Hide(), player.Run(1);
        // The callback reads an empty count, because the bar is hidden when it runs.
        EXPECT_EQ(std::exchange(events, ""), "leap end ");
        bar.Show(), player.Run();
        EXPECT_EQ(player.Read("headphone"), "12");
        EXPECT_FALSE(IsVisible("headphoneAnimText"));
    }
    startPayment(), player.Run(0.05);
    // Destroying the bar in the middle of the animation drops both callbacks, unlike hiding it.
    bar.object().Destroy(), player.Run(1);
    EXPECT_EQ(events, "");
}

TEST_F(TopViewTest, ClosesDetailsWhenHidden) {
    player.Press("OnInfo"), player.Run();
    EXPECT_TRUE(IsVisible("detailBase"));
    bar.Hide(), player.Run(), bar.Show(), player.Run();
    EXPECT_FALSE(IsVisible("detailBase"));
    // Without hiding the bar, the details close by themselves within 4 seconds.
    player.Press("OnInfo"), player.Run(4);
    EXPECT_FALSE(IsVisible("detailBase"));
}

TEST_F(TopViewTest, ShowsTipsInTurn) {
    ViewControl::LoadingTipCount = 3;
    for (int round = 0; round < 2; ++round) {
        std::set<std::string> tips;
        // Three calls must fill a set of three, so no tip repeats within a round.
        for (int i = 0; i < 3; ++i) tips.insert(ViewControl::GetLoadingTip());
        EXPECT_EQ(tips, (std::set<std::string>{LocaleControl::GetString(31700001), LocaleControl::GetString(31700002),
                                               LocaleControl::GetString(31700003)}));
    }
    ViewControl::LoadingTipCount = 0;
    EXPECT_EQ(ViewControl::GetLoadingTip(), "");
}

TEST_F(TopViewTest, LayoutsHaveNoErrors) { EXPECT_EQ(FindLayoutErrors(player, "shared_ui"), ""); }

}
