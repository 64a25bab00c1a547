#include "app/music/start_song.h"
#include "masterdata/player/user_control.h"
#include "play/screen/ingame_view.h"
#include "state/music/live_video_control.h"
#include "state/music/select_music_control.h"

namespace velmorine {

TEST_F(GameTest, ALiveVideoIsWatchedForATicketAndPlaysBehindTheNotes) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    constexpr int16_t music = 1, free = 1, locked = 2;
    const auto choose = [&] {
        GameControl::ForceSelectedMusicCode = music;
        SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
        ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
        player.Run(1);
    };
    const auto press = [&](const char* button) {
        EXPECT_TRUE(PressOnce(*this, button)) << button << "\n" << log.lines;
        player.Run(0.7);
    };
    const auto video = [] { return IngameView::Instance()->Session().Setup().song.video; };
    ASSERT_NO_FATAL_FAILURE(choose());

    // Without a ticket there is nothing to press.
    UserControl::VideoWatchItem.Set(0);
    press("LiveButton");
    player.TakePicture("popup_WatchLiveVideoLocked");
    press("selectButton");
    EXPECT_TRUE(Popup::Focused());
    press("btnCancel");
    EXPECT_TRUE(SceneControl::IsCurrentScene(SCENE_TYPE::SelectMusic));

    UserControl::VideoWatchItem.Set(3);
    press("LiveButton"), press("selectButton");
    ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame)) << log.lines;
    EXPECT_EQ(UserControl::VideoWatchItem(), 3 - SelectMusicControl::GetVideoWatchItemCount(music));
    EXPECT_NE(video(), "");
    player.Run(20), player.TakePicture("live_video_alone");

    // The other one opens with a clear at NORMAL. Who has it chosen sees that, but can't choose it.
    GameControl::PlayMode = PLAYMODE_TYPE::Game;
    ASSERT_NO_FATAL_FAILURE(choose());
    press("DecisionButton"), press("backgrounds[2]"), press("liveVideo");
    player.TakePicture("popup_LiveVideoLocked");
    EXPECT_EQ(LiveVideoControl::SelectedVideoCode(), free);
    EXPECT_FALSE(LiveVideoControl::IsNew(free));
    EXPECT_TRUE(LiveVideoControl::IsNew(locked));
    press("btnCancel"), press("startButton");
    ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame)) << log.lines;
    EXPECT_NE(video(), "");
    player.Run(20), player.TakePicture("live_video_behind");
    EXPECT_EQ(Complaints(), "");
}

}
