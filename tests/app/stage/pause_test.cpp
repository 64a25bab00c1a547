#include "app/game_test.h"
#include "app/music/start_song.h"
#include "basic/asset_path_control.h"
#include "native/sound/bgm_player.h"

namespace velmorine {

TEST_F(GameTest, APlayCanBePausedAndLeft) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    ASSERT_TRUE(StartSong(*this)) << log.lines;
    player.Run(2.4);
    player.TakePicture("intro");
    EXPECT_TRUE(PressOnce(*this, "BtnPause"));  // not before the stage is lit
    player.Run(0.5);
    player.TakePicture("pause");
    EXPECT_TRUE(player.Press("OnClickContinue"));
    player.Run(0.5);
    player.TakePicture("countdown");
    player.Stroke(host::Key::Escape);
    const std::string minute = AssetPathControl::PATH_FOLDER_BUILTIN_BGM + std::string(AssetPathControl::BGM_RESULT);
    const int ringing = MinaAudio::OpenAndPlayOneshotStreaming(minute, 1, 0.5f, 0);
    EXPECT_TRUE(player.Press("OnClickSelectMusic"));
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    EXPECT_NE(MinaAudio::GetState(ringing), MinaAudio::MINA_STATE_PLAYING);
    EXPECT_TRUE(Until([] { return BgmPlayer::Count() > 0; })) << "the songs are to be heard";
    EXPECT_EQ(Complaints(), "");
}

}
