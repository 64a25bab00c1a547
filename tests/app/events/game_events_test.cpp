/*
 * Checks two calendar events in the running game: headphones at half price on a Wednesday and
 * double experience on a Saturday. The start time that a fixture passes to its base fixes the day.
 * The lobby has to open before the song selection, so the base constructor opens it and waits for
 * it. The tests then look at the event's sign on screen and at the amounts that result from
 * starting or completing a stage.
 */
#include "app/events/events_test.h"
#include "shared_ui/rewards/reward_popup.h"
#include "state/events/game_event_control.h"
#include "state/music/select_music_control.h"
#include "state/rewards/provide_control.h"

namespace velmorine {
namespace {

struct EventDayTest : EventsTest {
    EventDayTest(int64_t start, bool isShowcase) : EventsTest(isShowcase, start) {
        SceneControl::OpenScene(SCENE_TYPE::Lobby);  // the lobby requests the events from the server
        EXPECT_TRUE(Reaches(SCENE_TYPE::Lobby));
    }
    void OpenSongSelection() {
        SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
        EXPECT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
        player.Run(1);
    }
};
struct WednesdayTest : EventDayTest {
    WednesdayTest() : EventDayTest(friday - 2 * day, true) {}
};
struct SaturdayTest : EventDayTest {
    SaturdayTest() : EventDayTest(friday + day, false) {}
};

}

TEST_F(WednesdayTest, SongsCostHalf) {
    GameControl::SelectedDifficult = Difficult::EASY;
    OpenSongSelection();
    EXPECT_FALSE(IsVisible("headphoneEventSpeech")) << "on EASY, songs still cost one headphone";
    ASSERT_TRUE(Press("1"));
    EXPECT_TRUE(IsVisible("headphoneEventSpeech"));
    player.Run(1);
    player.SaveScreenshot("game_event_headphones");
    // The stage is started by a direct call, so the test first fills in the song, the difficulty,
    // the event flag and the price.
    GameControl::SelectedMusicCode = 1, GameControl::SelectedDifficult = Difficult::HARD;
    GameControl::isHeadphoneEventOpen = GameEventControl::IsOpenGameEvent(GameEventType::DISCOUNT_HEADPHONE);
    ASSERT_TRUE(GameControl::isHeadphoneEventOpen);
    GameControl::headphoneCount = SelectMusicControl::GetPlayHeadphoneCount(1, Difficult::HARD);
    const int headphonesBefore = UserControl::Headphone();
    EXPECT_EQ(ValueOf(StageControl::StageStart(true)), 1000);
    const int headphonesAfter = UserControl::Headphone();
    EXPECT_EQ(headphonesBefore - headphonesAfter, 1) << "half of three, rounded down";
    // The lower count must also survive an update of the player's info.
    EXPECT_TRUE(ValueOf(UserControl::UpdatePlayerInfo()));
    EXPECT_EQ(UserControl::Headphone(), headphonesAfter);
}

TEST_F(SaturdayTest, SongsGiveDoubleExperience) {
    OpenSongSelection();
    player.SaveScreenshot("game_event_exp");
    EXPECT_TRUE(IsVisible("extraExpView"));
    StartPlay();
    GameControl::OpenResults() = {.SPerfectCount = 400, .TotalScore = 200'000, .StarCount = 3};
    EXPECT_EQ(ValueOf(StageControl::StageComplete()), 1000);
    const auto rewards = ProvideControl::GetData("stageClearReward");
    ASSERT_TRUE(rewards);
    // A total of 80 with a bonus of 40 fits a base of 40 that the event doubles: the quantity
    // includes the bonus.
    EXPECT_EQ(rewards->GetAmount(ItemCategory::Exp).quantity, 80);
    EXPECT_EQ(rewards->GetAmount(ItemCategory::Exp).EventBonus, 40);
}

}
