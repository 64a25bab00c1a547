/*
 * Walks through one visit: from the song selection into a song, through its pause menu and back,
 * then to a result screen with made-up counts. Afterwards it closes the reward popups one by one
 * and compares the player's values in the game with those that the server returns.
 */
#include "app/game_test.h"
#include "app/music/start_song.h"
#include "masterdata/player/user_control.h"
#include "play/loading/game_control.h"

namespace velmorine {

TEST_F(GameTest, LeadsFromTheSongsToAPlayAndBack) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    ASSERT_TRUE(StartSong(*this)) << log.lines;
    player.Run(2.4);
    player.TakePicture("intro");
    EXPECT_TRUE(player.Press("BtnPause"));
    player.Run(0.5);
    player.TakePicture("pause");
    EXPECT_TRUE(player.Press("OnClickContinue"));
    player.Run(0.5);
    player.TakePicture("countdown");
    // Escape during the countdown brings the pause menu back, which has the button pressed next.
    player.Stroke(host::Key::Escape);
    EXPECT_TRUE(player.Press("OnClickSelectMusic"));
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    GameControl::OpenResults() = {.MissCount = 0,
                                  .GoodCount = 4,
                                  .PerfectCount = 61,
                                  .SPerfectCount = 450,
                                  .MaxCombo = 731,
                                  .TotalScore = 1268786};
    SceneControl::OpenScene(SCENE_TYPE::Result);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Result));
    player.Run(1);
    player.TakePicture("result");

    // What the play brings, and then what a newcomer is given, is what the server has counted.
    const network::Player before = *UserControl::Me;
    int popups = 0;
    // Until also ends once the tutorial reaches its reward step. If no popup is focused after
    // another second, none is left and the loop stops.
    for (; Until([] { return Popup::Focused() || UserControl::TutorialStep() == TutorialStep::Reward; }); ++popups) {
        player.Run(1);
        if (!Popup::Focused()) break;
        EXPECT_TRUE(player.Press("btnOk"));
        player.Run(0.5);
    }
    EXPECT_GE(popups, 4);
    // This has to be a copy made before the update, because the update replaces the values in
    // UserControl::Me and the comparison would then check them against themselves.
    const network::Player seen = *UserControl::Me;
    EXPECT_GT(seen.exp, before.exp);
    auto reread = UserControl::UpdatePlayerInfo();
    ASSERT_TRUE(Until([&] { return reread.await_ready(); }));
    for (auto value : {&network::Player::exp, &network::Player::freeRhythmPoint, &network::Player::freeDiamond,
                       &network::Player::freeHeadphone, &network::Player::maxCardInvenCount})
        EXPECT_EQ(seen.*value, (*UserControl::Me).*value);
    EXPECT_EQ(Complaints(), "");
}

}
