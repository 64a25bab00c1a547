#include "app/game_test.h"
#include "app/music/start_song.h"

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
    EXPECT_TRUE(player.Press("OnClickSelectMusic"));
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    EXPECT_EQ(Complaints(), "");
}

}
