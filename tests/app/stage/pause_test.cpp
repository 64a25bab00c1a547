#include "app/game_test.h"
#include "app/music/start_song.h"
#include "basic/asset_path_control.h"
#include "native/sound/bgm_player.h"
#include "play/loading/game_control.h"
#include "play/screen/ingame_view.h"
#include "state/stage/rehearsal.h"

namespace velmorine {

TEST_F(GameTest, SongCanBePausedAndLeft) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    ASSERT_TRUE(StartSong(*this)) << log.lines;
    player.Run(2.4);
    player.SaveScreenshot("intro");
    EXPECT_TRUE(PressWhenUsable(*this, "BtnPause"));
    player.Run(0.5);
    player.SaveScreenshot("pause");
    EXPECT_TRUE(player.Press("OnClickContinue"));
    player.Run(0.5);
    player.SaveScreenshot("countdown");
    player.Stroke(host::Key::Escape);
    const std::string minute = AssetPathControl::PATH_FOLDER_BUILTIN_BGM + std::string(AssetPathControl::BGM_RESULT);
    const int ringing = MinaAudio::OpenAndPlayOneshotStreaming(minute, 1, 0.5f, 0);
    EXPECT_TRUE(player.Press("OnClickSelectMusic"));
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    EXPECT_NE(MinaAudio::GetState(ringing), MinaAudio::MINA_STATE_PLAYING);
    EXPECT_TRUE(Until([] { return BgmPlayer::Count() > 0; })) << "the song selection has music";
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(GameTest, SongPausesWhileAnotherWindowHasFocus) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    Rehearsal::Start(1, Difficult::EASY);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame)) << log.lines;
    const auto isHeard = [] { return IngameView::Instance()->MusicAheadSec().has_value(); };
    const auto missed = [] { return IngameView::Instance()->Session().State().JudgementCount[0]; };
    const struct {
        const char* when;
        std::function<bool()> comes;
    } cases[] = {{"while the song opens", [] { return true; }},
                 {"during the count-in", [this] { return !IsSeen("PopupPanelObj"); }},
                 {"while the song plays", isHeard}};
    for (auto& [when, comes] : cases) {
        SCOPED_TRACE(when);
        ASSERT_TRUE(Until(comes));
        for (int times = 0; times < 2; ++times) {  // the second time, during the countdown after the first pause
            player.isAway = true, player.Run(8);
            player.isAway = false, player.Run(4);
            EXPECT_FALSE(isHeard());
            EXPECT_TRUE(player.Press("OnClickContinue"));
            player.Run(1);
        }
    }
    EXPECT_EQ(missed(), 0);
    player.Run(10);
    EXPECT_GT(missed(), 0) << "the song continues, so notes are missed again";

    GameControl::PlayMode = PLAYMODE_TYPE::AutoSync;
    SceneControl::OpenScene(SCENE_TYPE::IngameLoading);
    EXPECT_TRUE(PressWhenUsable(*this, "syncButton") && PressWhenUsable(*this, "Step1") && Until(isHeard));
    player.isAway = true, player.Run(20);
    EXPECT_FALSE(isHeard());
    player.isAway = false, player.Run(1);
    EXPECT_TRUE(isHeard()) << "calibration has no button to continue";
    EXPECT_EQ(missed(), 0);
    GameControl::PlayMode = PLAYMODE_TYPE::Game;
}

}
