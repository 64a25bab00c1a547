#include "app/events/events_test.h"
#include "app/music/start_song.h"
#include "state/stage/rehearsal.h"

namespace velmorine {

struct SuspendedSongTest : EventsTest {
    SuspendedSongTest() { Rehearsal::autoPlayError = 0.f, Rehearsal::startSec = 125; }
    ~SuspendedSongTest() override { Rehearsal::autoPlayError.reset(), Rehearsal::startSec = 0; }
};

// The machine sleeps for days while a song is paused, so only the system clock advances. By then, the server has new
// tables.
TEST_F(SuspendedSongTest, KeepsAllRewards) {
    SkipTutorial();
    Rehearsal::Start(1, Difficult::EASY);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame)) << log.lines;
    ASSERT_TRUE(PressWhenUsable(*this, "BtnPause"));
    now += 5 * day;
    host::Clock::wallTime = [before = host::Clock::wallTime] { return before() + 5 * day; };
    player.Run(0.5);
    ASSERT_TRUE(player.Press("OnClickContinue"));

    const network::Player before = *UserControl::Me;
    ASSERT_TRUE(Reaches(SCENE_TYPE::Result)) << log.lines;
    ASSERT_TRUE(Until([this] {
        if (!player.Press("btnOk")) player.Press("btnClose");
        return IsSeen("ways") || Restart::IsRestarting;
    }));
    ASSERT_FALSE(Restart::IsRestarting) << log.lines;
    player.SaveScreenshot("suspended_song");
    const network::Player seen = *UserControl::Me;
    EXPECT_GT(seen.exp, before.exp);
    EXPECT_TRUE(ValueOf(UserControl::UpdatePlayerInfo()));
    using P = network::Player;
    for (auto value : {&P::exp, &P::freeHeadphone, &P::freeRhythmPoint, &P::freeDiamond, &P::qx47_sapphire})
        EXPECT_EQ(seen.*value, (*UserControl::Me).*value);
}

}
