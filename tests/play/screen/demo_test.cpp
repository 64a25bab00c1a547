
/*
 * Walks a player's path through the real scenes: the song list, a play with its intro, pause and
 * countdown, back to the list and on to a result, with pictures taken on the way. The log listener
 * is created first, so the empty log expected at the end covers the whole walk.
 */
#include "play/screen/screen_test.h"

namespace velmorine {

TEST_F(ScreenTest, LeadsFromTheSongsToAPlayAndBack) {
    const LogListener log;
    SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
    player.Run(0.5);
    player.TakePicture("songs");
    EXPECT_TRUE(player.Press("Play"));
    while (!SceneControl::IsCurrentScene(SCENE_TYPE::Ingame)) player.Run();
    player.Run(2.4);
    player.TakePicture("intro");
    EXPECT_TRUE(player.Press("BtnPause"));
    player.Run(0.5);
    player.TakePicture("pause");
    EXPECT_TRUE(player.Press("OnClickContinue"));
    player.Run(0.5);
    player.TakePicture("countdown");
    player.Stroke(host::Key::Escape);
    EXPECT_TRUE(player.Press("OnClickSelectMusic"));
    player.Run(1);
    EXPECT_TRUE(SceneControl::IsCurrentScene(SCENE_TYPE::SelectMusic));
    // The play was left early, so the result scene gets its numbers from here, before it opens.
    GameControl::OpenResults() = {.MissCount = 0,
                                  .GoodCount = 4,
                                  .PerfectCount = 61,
                                  .SPerfectCount = 450,
                                  .MaxCombo = 731,
                                  .TotalScore = 1268786};
    SceneControl::OpenScene(SCENE_TYPE::Result);
    player.Run(1);
    player.TakePicture("result");
    EXPECT_EQ(log.lines, "");
}

}
