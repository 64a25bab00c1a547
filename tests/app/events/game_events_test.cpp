#include "app/events/events_test.h"
#include "shared_ui/rewards/reward_popup.h"
#include "state/events/game_event_control.h"
#include "state/music/select_music_control.h"
#include "state/rewards/provide_control.h"

namespace velmorine {
namespace {

struct OnADay : EventsTest {
    OnADay(int64_t start, bool isShowcase) : EventsTest(isShowcase, start) {
        SceneControl::OpenScene(SCENE_TYPE::Lobby);  // the lobby requests the events from the server
        EXPECT_TRUE(Reaches(SCENE_TYPE::Lobby));
    }
    void SelectSong() {
        SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
        EXPECT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
        player.Run(1);
    }
};
struct WednesdayTest : OnADay {
    WednesdayTest() : OnADay(friday - 2 * day, true) {}
};
struct SaturdayTest : OnADay {
    SaturdayTest() : OnADay(friday + day, false) {}
};

}

TEST_F(WednesdayTest, SongsCostHalf) {
    GameControl::SelectedDifficult = Difficult::EASY;
    SelectSong();
    EXPECT_FALSE(IsSeen("headphoneEventSpeech")) << "on EASY, songs still cost one headphone";
    ASSERT_TRUE(Press("1"));
    EXPECT_TRUE(IsSeen("headphoneEventSpeech"));
    player.Run(1);
    player.SaveScreenshot("game_event_headphones");
    GameControl::SelectedMusicCode = 1, GameControl::SelectedDifficult = Difficult::HARD;
    GameControl::isHeadphoneEventOpen = GameEventControl::IsOpenGameEvent(GameEventType::DISCOUNT_HEADPHONE);
    ASSERT_TRUE(GameControl::isHeadphoneEventOpen);
    GameControl::headphoneCount = SelectMusicControl::GetPlayHeadphoneCount(1, Difficult::HARD);
    const int before = UserControl::Headphone();
    EXPECT_EQ(ValueOf(StageControl::StageStart(true)), 1000);
    const int seen = UserControl::Headphone();
    EXPECT_EQ(before - seen, 1) << "half of three, rounded down";
    EXPECT_TRUE(ValueOf(UserControl::UpdatePlayerInfo()));
    EXPECT_EQ(UserControl::Headphone(), seen);
}

TEST_F(SaturdayTest, SongsGiveDoubleExperience) {
    SelectSong();
    player.SaveScreenshot("game_event_exp");
    EXPECT_TRUE(IsSeen("extraExpView"));
    StartPlay();
    GameControl::OpenResults() = {.SPerfectCount = 400, .TotalScore = 200'000, .StarCount = 3};
    EXPECT_EQ(ValueOf(StageControl::StageComplete()), 1000);
    const auto given = ProvideControl::GetData("stageClearReward");
    ASSERT_TRUE(given);
    EXPECT_EQ(given->GetAmount(ItemCategory::Exp).quantity, 80);
    EXPECT_EQ(given->GetAmount(ItemCategory::Exp).EventBonus, 40);
}

}
