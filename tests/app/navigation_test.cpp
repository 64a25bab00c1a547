/*
 * Walks through the game as a whole: its layouts and registered scenes, the way of a new player
 * from the splash screen to a song and back, and the return from the background. The scene tests
 * wait for each scene before they press anything, since input goes to whatever is open at that
 * moment.
 */
#include "app/account/newcomer.h"
#include "app/music/start_song.h"
#include "masterdata/player/user_control.h"
#include "native/sound/bgm_player.h"
#include "shell/presenter/presenter_factory.h"
#include "state/account/login_control.h"
#include "support/layouts.h"

namespace velmorine {

TEST_F(GameTest, LayoutsHaveNoErrors) {
    // Starts without a scene, so the layouts are checked on their own.
    Startup::StartSceneType = SCENE_TYPE::None;
    EXPECT_EQ(FindLayoutErrors(player, "app"), "");
}

TEST_F(GameTest, AllScenesAndPresentersAreRegistered) {
    EXPECT_EQ(PresenterFactory::UnregisteredTypes(), std::vector<std::string>());
    // Begins at Splash, which leaves out values before it, and ends with the last scene that has a
    // name.
    for (int scene = int(SCENE_TYPE::Splash); scene < int(std::size(SceneName)); ++scene)
        EXPECT_TRUE(SceneControl::IsRegistered(SCENE_TYPE(scene))) << SceneName[scene];
}

TEST_F(GameTest, OpensSongAndReturnsToLobby) {
    Startup::Load();
    player.Run(1);
    player.SaveScreenshot("splash");
    player.PressKey(host::Key::Escape);  // has no effect on the splash screen
    ASSERT_TRUE(ReachesTitle()) << log.lines;
    EXPECT_GT(UserControl::ObjectId(), 0);
    player.SaveScreenshot("title");

    player.PressKey(host::Key::Escape);
    player.Run(0.5);
    player.SaveScreenshot("exit");
    // The second Escape closes the question that the first one opened, so a third is needed before
    // btnOk can confirm it.
    player.PressKey(host::Key::Escape);
    player.Run(0.5);
    EXPECT_EQ(Popup::OpenCount(), 0);
    player.PressKey(host::Key::Escape);
    player.Run(0.5);
    EXPECT_TRUE(player.Press("btnOk"));
    player.Run(0.5);
    // Reads the request to quit and resets it in one step, so that the test can go on with the
    // same game.
    EXPECT_TRUE(std::exchange(host::Device::mustQuit, false));

    Newcomer newcomer{*this};
    newcomer.GoUntil("lobby");
    ASSERT_TRUE(Reaches(SCENE_TYPE::Lobby)) << log.lines;
    // Open popups would take the input meant for the scene below.
    newcomer.CloseAllPopups();
    player.SaveScreenshot("first_lobby");
    SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    newcomer.CloseAllPopups();
    player.SaveScreenshot("first_songs");
    ASSERT_TRUE(StartSong(*this)) << log.lines;
    player.Run(3);
    player.PressKey(host::Key::Escape);  // pauses the song
    player.Run(0.5);
    EXPECT_TRUE(player.Press("OnClickSelectMusic"));
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    EXPECT_TRUE(GoesBackTo(SCENE_TYPE::Lobby));
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(GameTest, ReturnsFromBackground) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    player.Run();
    ASSERT_EQ(BgmPlayer::Count(), 1);
    // Moves the real clock forward between suspending and resuming, so a long absence takes no
    // time in the test.
    const auto leave = [this](double seconds) {
        SystemControl::AppSuspend();
        EXPECT_FALSE(MinaAudio::IsActivate());
        host::Clock::realTime += seconds;
        SystemControl::AppResume();
        player.Run();
    };
    // Just short of the limit, which lies between 1190 and 1201 seconds: the game goes on with its
    // music, while the longer absence below restarts it.
    leave(1190);
    EXPECT_FALSE(Restart::IsRestarting);
    EXPECT_EQ(BgmPlayer::Count(), 1);

    SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    player.Run(1);
    leave(1);
    // Selecting a song plays a sound. This must still work, although the suspension closed all sounds.
    player.Flick({900, 330}, {900, 390});
    player.Run(2);
    EXPECT_EQ(LoggedErrors(), "");
    leave(1201);
    EXPECT_TRUE(Restart::IsRestarting);
    EXPECT_TRUE(ReachesTitle());
}

}
