/*
 * Checks that a song resumed after a five-day pause still pays its rewards. The test pauses a
 * running song, moves the clocks forward, finishes the song, and then compares the locally
 * credited balances with those that the server reports.
 */
#include "app/events/events_test.h"
#include "app/music/start_song.h"
#include "state/stage/direct_song_start.h"

namespace velmorine {

struct SuspendedSongTest : EventsTest {
    SuspendedSongTest() { DirectSongStart::autoPlayError = 0.f, DirectSongStart::startSec = 125; }
    ~SuspendedSongTest() override { DirectSongStart::autoPlayError.reset(), DirectSongStart::startSec = 0; }
};

// The machine sleeps for days while a song is paused, so only the system clock advances. By then, the server has new
// tables.
TEST_F(SuspendedSongTest, KeepsAllRewards) {
    SkipTutorial();
    DirectSongStart::Start(1, Difficult::EASY);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame)) << log.lines;
    ASSERT_TRUE(PressWhenUsable(*this, "BtnPause"));
    now += 5 * day;
    // The lambda keeps a copy of the old clock. If it called `host::Clock::wallTime` instead, it
    // would call itself without end.
    host::Clock::wallTime = [previousClock = host::Clock::wallTime] { return previousClock() + 5 * day; };
    player.Run(0.5);
    ASSERT_TRUE(player.Press("OnClickContinue"));

    const network::Player previousPlayer = *UserControl::Me;
    ASSERT_TRUE(Reaches(SCENE_TYPE::Result)) << log.lines;
    ASSERT_TRUE(Until([this] {
        if (!player.Press("btnOk")) player.Press("btnClose");
        return IsVisible("ways") || Restart::IsRestarting;
    }));
    ASSERT_FALSE(Restart::IsRestarting) << log.lines;
    player.SaveScreenshot("suspended_song");
    // Has to be a copy taken before `UpdatePlayerInfo`, because the comparison below reads the
    // refreshed values through `UserControl::Me`.
    const network::Player localPlayer = *UserControl::Me;
    EXPECT_GT(localPlayer.exp, previousPlayer.exp);
    EXPECT_TRUE(ValueOf(UserControl::UpdatePlayerInfo()));
    using P = network::Player;
    for (auto value : {&P::exp, &P::freeHeadphone, &P::freeRhythmPoint, &P::freeDiamond, &P::qx47_sapphire})
        EXPECT_EQ(localPlayer.*value, (*UserControl::Me).*value);
}

}
