/*
 * Watches live videos from the song selection, alone or behind the notes, and checks what happens
 * if a video is locked, missing or refused by the server. The fixture brings the game to the
 * title, and the tests then open the song selection with song 1 and press the buttons a player
 * would use. Tickets are counted before and after, since a video that doesn't start must not cost
 * one. Server errors come from a proxy that rejects only the request that starts a video, so all
 * other requests go through.
 */
#include "app/music/start_song.h"
#include "masterdata/player/user_control.h"
#include "play/loading/game_control.h"
#include "play/screen/ingame_view.h"
#include "screens/music/live_video_popup.h"
#include "state/music/live_video_control.h"
#include "state/music/live_videos.h"
#include "support/faulty_proxy.h"

namespace velmorine {
namespace {

// Clearing the song on NORMAL unlocks `lockedVideo`.
constexpr int16_t songCode = 1, unlockedVideo = 1, lockedVideo = 2;

struct LiveVideoTest : GameTest {
    LiveVideoTest() {
        Startup::Load();
        EXPECT_TRUE(ReachesTitle());
    }
    // A failed ASSERT leaves only this method. Callers wrap the call in ASSERT_NO_FATAL_FAILURE to
    // end the test as well.
    void OpenSongSelection() {
        // Must be set before the scene opens, so that the scene starts with this song.
        GameControl::ForceSelectedMusicCode = songCode;
        SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
        ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
        player.Run(1);
    }
    void Press(const char* button) {
        ASSERT_TRUE(PressWhenUsable(*this, button)) << button << "\n" << log.lines;
        player.Run(0.7);
    }
    // Asks the running game view, so the tests call it only after the Ingame scene has been
    // reached. An empty name means that the song has no video.
    static std::string PlayingVideo() { return IngameView::Instance()->Session().Setup().song.video; }
};

}

TEST_F(LiveVideoTest, CanBeWatchedOrPlayedBehindNotes) {
    ASSERT_NO_FATAL_FAILURE(OpenSongSelection());

    // Without a ticket, the popup stays open and no video starts.
    const int tickets = UserControl::VideoWatchItem();
    UserControl::VideoWatchItem.Set(0);
    Press("LiveButton");
    player.SaveScreenshot("popup_WatchLiveVideoLocked");
    Press("selectButton");
    EXPECT_TRUE(Popup::Focused());
    Press("btnCancel");
    EXPECT_TRUE(SceneControl::IsCurrentScene(SCENE_TYPE::SelectMusic));

    // Gives the tickets back, so that the video can start and the count can be compared: with 5
    // tickets before, 4 must be left.
    UserControl::VideoWatchItem.Set(tickets);
    Press("LiveButton"), Press("selectButton");
    ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame)) << log.lines;
    EXPECT_EQ(UserControl::VideoWatchItem(), tickets - 1);
    EXPECT_NE(PlayingVideo(), "");
    player.Run(20), player.SaveScreenshot("live_video_alone");

    // When choosing a background for the song, the list also shows the locked video, which can't be selected.
    ASSERT_NO_FATAL_FAILURE(OpenSongSelection());
    Press("DecisionButton"), Press("backgrounds[2]"), Press("liveVideo");
    player.SaveScreenshot("popup_LiveVideoLocked");
    // Opening the list has selected the unlocked video, which therefore no longer counts as new,
    // while the locked one still does.
    EXPECT_EQ(LiveVideoControl::SelectedVideoCode(), unlockedVideo);
    EXPECT_FALSE(LiveVideoControl::IsNew(unlockedVideo));
    EXPECT_TRUE(LiveVideoControl::IsNew(lockedVideo));
    // Closing the list keeps the selected video, so the song must start with it.
    Press("btnCancel"), Press("startButton");
    ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame)) << log.lines;
    EXPECT_NE(PlayingVideo(), "");
    player.Run(20), player.SaveScreenshot("live_video_behind");
    EXPECT_EQ(LoggedErrors(), "");
}

// There are more videos than visible rows, so the list reuses its rows.
TEST_F(LiveVideoTest, EachOfManyVideosCanBeSelected) {
    ASSERT_NO_FATAL_FAILURE(OpenSongSelection());
    LiveVideoPopup::Param param;
    // Adds codes 1 to 8 for rows 0 to 7, so a row's code is unlockedVideo + row.
    for (int16_t code = unlockedVideo; code < unlockedVideo + 8; ++code)
        param.cellParams.push_back({{.isNew = true, .isLocked = false, .videoCode = code}, "choose", "chosen"});
    const Popup* popup = Popup::Open(LiveVideoPopup::layout, param);
    ASSERT_TRUE(popup);
    player.Run(1);
    auto& list = *popup->object().GetInChildren<host::List>();
    // Jumps back and forth between distant rows, so that a reused row could still show the toggle
    // of the row it displayed before. Each row comes up once, so its toggle must be off until it
    // is clicked.
    for (const int row : {7, 0, 4, 6, 2}) {
        list.JumpTo(row), player.Run(0.1);
        auto& toggle = *list.FindCell(row)->GetInChildren<host::Toggle>();
        EXPECT_FALSE(toggle.isOn()) << row;
        toggle.OnClick({});
        EXPECT_EQ(LiveVideoControl::SelectedVideoCode(), unlockedVideo + row);
    }
    list.JumpTo(0), player.Run(0.1);
    EXPECT_FALSE(list.FindCell(0)->Find("newIcon")->isActive()) << "no longer new after it was selected";
    // Row 1 isn't among the clicked rows, so it must keep its icon.
    EXPECT_TRUE(list.FindCell(1)->Find("newIcon")->isActive());
}

TEST_F(LiveVideoTest, MissingVideoCostsNothing) {
    // Gives the video a label for which there is no file, so that loading it fails.
    network::Storage<int16_t, LiveVideoData>::Find(unlockedVideo)->videoLabel = "nowhere";
    const int tickets = UserControl::VideoWatchItem();
    ASSERT_NO_FATAL_FAILURE(OpenSongSelection());
    Press("LiveButton"), Press("selectButton");
    ASSERT_TRUE(Until([] { return Popup::Focused(); }));
    player.Run(0.5), player.SaveScreenshot("live_video_nowhere");
    Press("btnOk");
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    EXPECT_EQ(UserControl::VideoWatchItem(), tickets);
    // Loads the player's data again, so the second comparison doesn't rest on the count the client
    // had kept.
    EXPECT_TRUE(ValueOf(UserControl::UpdatePlayerInfo()));
    EXPECT_EQ(UserControl::VideoWatchItem(), tickets);
    // The button must work again after the failure.
    Press("LiveButton");
}

// The player must be able to close the error message.
TEST_F(LiveVideoTest, FailedStartDoesNotBlockTouches) {
    FaultyProxy proxy;
    proxy.SetFault([](const std::string& method) {
        // Other requests get no fault, otherwise the song selection itself might fail before the
        // video is started.
        return method == "videoStart" ? FaultyProxy::Fault::Rejected : FaultyProxy::Fault::None;
    });
    ASSERT_NO_FATAL_FAILURE(OpenSongSelection());
    Press("LiveButton"), Press("selectButton");
    ASSERT_TRUE(Until([] { return Popup::Focused(); }));
    Press("btnOk");
    // A rejection without a special code restarts the game once the message is closed.
    EXPECT_TRUE(Until([] { return Restart::IsRestarting; }));
    EXPECT_TRUE(ReachesTitle()) << log.lines;
}

// The same request is rejected as in the test above, but with a code that says the video isn't
// available. The game must then return to the selected song instead of restarting, and the song
// itself must still start.
TEST_F(LiveVideoTest, UnavailableVideoReturnsToSong) {
    FaultyProxy proxy;
    proxy.SetFault(
        [](const std::string& method) {
            return method == "videoStart" ? FaultyProxy::Fault::Rejected : FaultyProxy::Fault::None;
        },
        ResponseCode::NOT_AVAILABLE_PRODUCT);
    ASSERT_NO_FATAL_FAILURE(OpenSongSelection());
    Press("LiveButton"), Press("selectButton");
    ASSERT_TRUE(Until([] { return Popup::Focused(); }));
    Press("btnOk");
    EXPECT_TRUE(Until([this] { return IsVisible("selectMusicInfo"); })) << log.lines;
    EXPECT_EQ(GameControl::SelectedMusicCode, songCode);
    Press("startButton");
    EXPECT_TRUE(Reaches(SCENE_TYPE::Ingame));
}

TEST_F(LiveVideoTest, OtherSceneStaysUsableIfStartIsInterrupted) {
    ASSERT_NO_FATAL_FAILURE(OpenSongSelection());
    Press("DecisionButton");
    // Doesn't use Press, because its wait of 0.7 seconds would give the start more time. The other
    // scene is to open only 0.1 seconds after the button was pressed.
    ASSERT_TRUE(PressWhenUsable(*this, "startButton"));
    player.Run(0.1);
    SceneControl::OpenScene(SCENE_TYPE::Store);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Store));
    // A tab and the Escape key both have to react, which shows that the interrupted start has left
    // no block on input.
    Press("TabHeadphone");
    player.PressKey(host::Key::Escape);
    EXPECT_TRUE(Until([] { return !SceneControl::IsCurrentScene(SCENE_TYPE::Store); }));
}

}
