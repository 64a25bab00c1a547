/*
 * Feeds made-up results to the result screen and checks the counting animation, the popups for
 * rewards, the ways to leave and the answer to a result that can't be accepted. The fixture's Show
 * registers a song with the server before it opens the screen, so the result is sent as if the
 * song had been played. Tests that leave through the buttons first close all popups, because the
 * exits appear only after the last one.
 */
#include "app/game_test.h"
#include "foundation/text/number_text.h"
#include "masterdata/player/ask.h"
#include "native/sound/bgm_player.h"
#include "network/command/game.h"
#include "play/loading/game_control.h"
#include "state/music/music_ranking_control.h"
#include "state/stage/stage_control.h"
#include "support/layouts.h"

#include <set>

namespace velmorine {
namespace {

struct ResultTest : GameTest {
    ResultTest() {
        Startup::Load();
        EXPECT_TRUE(ReachesTitle());
        log.lines.clear();
    }
    // The order matters: the start gives the server a session to finish, and the results must be
    // in place before the scene opens and reads them.
    void Show(GameControl::Results results) {
        GameControl::SelectedMusicCode = 1, GameControl::SelectedDifficult = Difficult::NORMAL;
        ValueOf(StageControl::StageStart(false));
        GameControl::OpenResults() = std::move(results);
        SceneControl::OpenScene(SCENE_TYPE::Result);
        ASSERT_TRUE(Reaches(SCENE_TYPE::Result));
    }
    // Presses OK, or Close where there is no OK, until the exits named "ways" are visible, and
    // returns how many popups that took. If neither a popup nor the exits appear, the wait runs
    // out and the loop ends as well.
    int CloseAllPopups() {
        int popups = 0;
        for (; Until([&] { return Popup::Focused() || IsVisible("ways"); }) && !IsVisible("ways"); ++popups) {
            player.Run(1);
            EXPECT_TRUE(Until([&] { return player.Press("btnOk") || player.Press("btnClose"); }));
            player.Run(0.5);
        }
        player.Run(0.5);
        return popups;
    }
};

}

TEST_F(GameTest, StageLayoutsHaveNoErrors) {
    Startup::StartSceneType = SCENE_TYPE::None;
    EXPECT_EQ(FindLayoutErrors(player, "stage"), "");
}

TEST_F(ResultTest, ShowsAllRewardsBeforePlayerCanLeave) {
    const network::Player previousPlayer = *UserControl::Me;
    Show({.GoodCount = 4,
          .PerfectCount = 61,
          .SPerfectCount = 450,
          .TotalScore = 412'300,
          .StarCount = 3,
          .IsNewRecord = true});
    player.Run(1.2);
    player.SaveScreenshot("result_counts");
    // After 1.2 seconds the number is still counting up. Reading it with stoi works because values
    // below 1000 have no comma.
    EXPECT_LT(std::stoi(player.Read("hitScore")), 450);
    std::set<float> bars;
    // The set keeps distinct widths only, so a size of 1 means that all four bars are equally
    // wide.
    for (int row = 0; row < 4; ++row)
        bars.insert(player.scene.root.Find("hitScoreItem[" + std::to_string(row) + "]")->Find("bar")->box.size.x);
    EXPECT_EQ(bars.size(), 1) << "otherwise, the bars can't be compared";
    // Neither the back key nor the home button may skip the rewards that are still to come.
    player.PressKey(host::Key::Escape);
    EXPECT_FALSE(player.Press("btnHome"));
    ASSERT_TRUE(Until([] { return Popup::Focused(); }));
    // No note was missed, so the combo is complete, but the 4 good and 61 perfect hits rule out
    // "all perfect".
    EXPECT_TRUE(IsVisible("allComboAni") && IsVisible("clearedAni") && !IsVisible("allPerfectAni"));
    player.Run(1);
    player.SaveScreenshot("result_record");
    EXPECT_EQ(player.Read("score"), "412,300");

    EXPECT_GE(CloseAllPopups(), 4);
    player.SaveScreenshot("result");
    // Copied before the update below, which replaces the local values with the server's.
    const network::Player localPlayer = *UserControl::Me;
    EXPECT_GT(localPlayer.exp, previousPlayer.exp);
    EXPECT_TRUE(ValueOf(UserControl::UpdatePlayerInfo()));
    using P = network::Player;  // the game must have the same values as the server
    for (auto value : {&P::exp, &P::qx47_sapphire, &P::freeHeadphone, &P::freeRhythmPoint, &P::freeDiamond})
        EXPECT_EQ(localPlayer.*value, (*UserControl::Me).*value);

    player.PressKey(host::Key::Escape);
    EXPECT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(ResultTest, TouchSkipsToFinalResult) {
    using R = GameControl::Results;
    const struct {
        const char* name;
        // A miss breaks both awards, and a single plain perfect breaks only the second. The 5 in
        // LongExceptCount break neither.
        R results;
        bool isAllCombo, isAllPerfect;
    } cases[] = {
        {"no star", R{.MissCount = 400, .GoodCount = 9, .TotalScore = 3}, false, false},
        {"long notes released slightly early",
         R{.SPerfectCount = 1200, .LongExceptCount = 5, .TotalScore = 1'234'567, .StarCount = 3}, true, true},
        {"one perfect", R{.PerfectCount = 1, .SPerfectCount = 400, .TotalScore = 300'000, .StarCount = 3}, true, false},
    };
    for (auto& [name, results, isAllCombo, isAllPerfect] : cases) {
        SCOPED_TRACE(name);
        Show(results);
        player.Run(0.3);
        EXPECT_TRUE(player.Press("touchLock"));
        // The other test still sees numbers counting after 1.2 seconds. Here the final ones must
        // be there 0.35 seconds after the screen is reached, so the touch has ended the animation.
        player.Run(0.05);
        EXPECT_EQ(player.Read("hitScore"), StringExtension::ToCommaSeparatedStringI(results.SPerfectCount));
        EXPECT_EQ(player.Read("totalScore"), StringExtension::ToCommaSeparatedStringI(results.TotalScore));
        ASSERT_TRUE(Until([] { return Popup::Focused(); }));
        EXPECT_EQ(IsVisible("allComboAni"), isAllCombo);
        EXPECT_EQ(IsVisible("allPerfectAni"), isAllPerfect);
        CloseAllPopups();
        EXPECT_TRUE(player.Press("btnExit"));
        ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    }
}

TEST_F(ResultTest, SongCanBeRepeatedForHeadphones) {
    for (const int16_t step : {0, 1, 2}) ValueOf(Ask(GameCommand::tutorialStepComplete(step), [](auto&) {}));
    ValueOf(UserControl::UpdatePlayerInfo());  // the tutorial is over, so songs cost headphones from now on
    Show({.SPerfectCount = 400, .TotalScore = 300'000, .StarCount = 3});
    CloseAllPopups();
    const int headphones = UserControl::FreeHeadphone();
    // The refusal comes first because it leads back to the result screen, where the button can be
    // pressed again. A paid retry leaves the screen.
    for (const bool canPay : {false, true}) {
        SCOPED_TRACE(canPay);
        UserControl::FreeHeadphone.Set(canPay ? headphones : 0);
        EXPECT_TRUE(player.Press("btnRetry"));
        player.Run(0.5);
        EXPECT_TRUE(player.Press("btnOk"));
        // What follows in the loop deals only with the popup about missing headphones.
        if (canPay) break;
        ASSERT_TRUE(Until([] { return Popup::Focused(); }));
        player.Run(0.5);
        EXPECT_TRUE(player.Press("btnCancel"));
        player.Run(0.5);
        EXPECT_TRUE(SceneControl::IsCurrentScene(SCENE_TYPE::Result));
    }
    ASSERT_TRUE(Reaches(SCENE_TYPE::IngameLoading));
    EXPECT_GT(MusicRankingControl::GetPlayMusicTopScore(1), 0);
    // The result screen's music must have stopped before the song starts.
    EXPECT_EQ(BgmPlayer::Count(), 0);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame));
    // The price is compared only once the song runs, since the loading scene may not have paid it
    // yet.
    EXPECT_LT(UserControl::FreeHeadphone(), headphones);
}

TEST_F(ResultTest, UnknownSessionShowsErrorAndRestartsGame) {
    Show({.SPerfectCount = 400, .TotalScore = 2'000'000'000});
    ASSERT_TRUE(Until([] { return Popup::Focused(); }));
    player.Run(0.5);
    EXPECT_TRUE(player.Press("btnOk"));
    // Here OK doesn't send the result again but restarts the game, which must still reach the
    // title.
    EXPECT_TRUE(Until([] { return Restart::IsRestarting; }));
    EXPECT_TRUE(ReachesTitle());
}

}
