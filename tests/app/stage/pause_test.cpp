/*
 * Checks pausing in two ways: by the player's own button, and by another window taking the focus.
 * The first test pauses, continues, pauses again during the countdown and leaves, after which the
 * song's sounds must be silent. The second takes the focus away at several moments of one song and
 * then during calibration, using the music and the number of missed notes to tell whether time
 * stood still.
 */
#include "app/game_test.h"
#include "app/music/start_song.h"
#include "basic/asset_path_control.h"
#include "native/sound/bgm_player.h"
#include "play/loading/game_control.h"
#include "play/screen/ingame_view.h"
#include "state/stage/direct_song_start.h"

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
    player.PressKey(host::Key::Escape);
    const std::string soundPath = AssetPathControl::PATH_FOLDER_BUILTIN_BGM + std::string(AssetPathControl::BGM_RESULT);
    // This sound is started apart from the song's own music, to show that leaving a song stops
    // such sounds too.
    const int soundHandle = MinaAudio::OpenAndPlayOneshotStreaming(soundPath, 1, 0.5f, 0);
    EXPECT_TRUE(player.Press("OnClickSelectMusic"));
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    EXPECT_NE(MinaAudio::GetState(soundHandle), MinaAudio::MINA_STATE_PLAYING);
    EXPECT_TRUE(Until([] { return BgmPlayer::Count() > 0; })) << "the song selection has music";
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(GameTest, SongPausesWhileAnotherWindowHasFocus) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    DirectSongStart::Start(1, Difficult::EASY);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame)) << log.lines;
    // The view gives a value here only while the music is running, so this also tells a pause from
    // the count-in.
    const auto isMusicPlaying = [] { return IngameView::Instance()->MusicAheadSec().has_value(); };
    const auto countMissedNotes = [] { return IngameView::Instance()->Session().State().JudgementCount[0]; };
    const struct {
        const char* moment;
        std::function<bool()> hasBegun;
    } cases[] = {{"while the song opens", [] { return true; }},
                 {"during the count-in", [this] { return !IsVisible("PopupPanelObj"); }},
                 {"while the song plays", isMusicPlaying}};
    // The moments follow each other in the same song, so their order matters.
    for (auto& [moment, hasBegun] : cases) {
        SCOPED_TRACE(moment);
        ASSERT_TRUE(Until(hasBegun));
        for (int times = 0; times < 2; ++times) {  // the second time, during the countdown after the first pause
            // The game stays paused for four seconds after the focus returns. Only the button may
            // continue it.
            player.isAway = true, player.Run(8);
            player.isAway = false, player.Run(4);
            EXPECT_FALSE(isMusicPlaying());
            EXPECT_TRUE(player.Press("OnClickContinue"));
            player.Run(1);
        }
    }
    // Four of the absences alone last 32 seconds. A single note passing during a pause would have
    // raised this count.
    EXPECT_EQ(countMissedNotes(), 0);
    player.Run(10);
    EXPECT_GT(countMissedNotes(), 0) << "the song continues, so notes are missed again";

    GameControl::PlayMode = PLAYMODE_TYPE::AutoSync;
    SceneControl::OpenScene(SCENE_TYPE::IngameLoading);
    EXPECT_TRUE(PressWhenUsable(*this, "syncButton") && PressWhenUsable(*this, "Step1") && Until(isMusicPlaying));
    // Calibration pauses as well, but must continue by itself within a second of getting the focus
    // back.
    player.isAway = true, player.Run(20);
    EXPECT_FALSE(isMusicPlaying());
    player.isAway = false, player.Run(1);
    EXPECT_TRUE(isMusicPlaying()) << "calibration has no button to continue";
    EXPECT_EQ(countMissedNotes(), 0);
    GameControl::PlayMode = PLAYMODE_TYPE::Game;
}

}
