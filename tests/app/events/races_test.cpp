/*
 * Tests two contests: a ranking of players by score and a race between members, to which songs add
 * points. In both, a song is played, its effect is read from the event's state and screen, and a
 * restart days later must bring up the final result. The event data sits in static members of the
 * two controls and changes as the game moves on, so the tests read it again after such steps
 * instead of keeping it.
 */
#include "app/events/events_test.h"
#include "masterdata/player/user_control.h"
#include "screens/events/ranking/ranking_event_popup.h"
#include "screens/events/ranking/ranking_event_result_popup.h"
#include "screens/events/title_jack/title_jack_result.h"
#include "shared_ui/links/uri_execute_control.h"
#include "state/events/title_jack_event_control.h"
#include "state/lobby/message_control.h"

namespace velmorine {
namespace {

// Starts in the last days of the ranking event and the member race.
struct RacesTest : EventsTest {
    RacesTest() : EventsTest(false, friday - 4 * day) { SkipTutorial(); }
};

}

TEST_F(RacesTest, RankingEventShowsOvertakenPlayersAndFinalRank) {
    using Control = RankingEventControl;
    ASSERT_EQ(ValueOf(Control::getRankingInfo()), 1000);
    // Without a played song the rank is -1; after the song it must be positive.
    ASSERT_EQ(Control::GetRank(Difficult::NORMAL), -1);
    Play({.SPerfectCount = 400, .TotalScore = 450'000, .StarCount = 3});
    EXPECT_TRUE(SeesPopupUntil<RankingEventReversalPopup>([this] { return IsVisible("ways"); }));
    const int rank = Control::GetRank(Difficult::NORMAL);
    EXPECT_GT(rank, 0);

    UriExecuteControl::OpenUri("qv://rankingevent");
    auto* ranking = WaitForPopup<RankingEventPopup>();
    ASSERT_TRUE(ranking) << log.lines;
    // Reads the label on each call, because its text changes with the selected difficulty.
    const auto readTotalScore = [&] { return ranking->object().Find("totalScore")->Get<host::Text>()->text; };
    EXPECT_EQ(readTotalScore(), "0") << "EASY is selected first";
    ASSERT_TRUE(Press("near"));
    ASSERT_TRUE(WaitForPopup<MessagePopup>()) << "the player has no rank on EASY";
    ASSERT_TRUE(Press("btnOk"));
    // After the refusal, the list of the best players stays selected.
    EXPECT_TRUE(Control::IsTopListSelected());
    ASSERT_TRUE(Press("normal"));
    EXPECT_TRUE(Until([&] { return readTotalScore() == "450,000"; }));
    ASSERT_TRUE(Press("near"));
    player.SaveScreenshot("ranking_event_near");
    ASSERT_NO_FATAL_FAILURE(OpensBestPlayerAndRewards<RankingEventPopup>());
    ASSERT_TRUE(Press("home"));  // closes the result screen, which is behind the popup
    EXPECT_TRUE(Reaches(SCENE_TYPE::Lobby) && Until([] { return !Popup::Focused(); }));

    LobbyScene::opensPopups = true;
    RestartAfterDays(3);
    EXPECT_TRUE(SeesPopupUntil<RankingEventResultPopup>([] { return !Control::IsEventOpen(); }));
    EXPECT_TRUE(MessageControl::IsNewMark());
}

TEST_F(RacesTest, MemberRaceEndsWithWinner) {
    using Control = TitleJackEventControl;
    ASSERT_EQ(ValueOf(UserControl::ChangeProfile(1)), 1000);
    // Looks the member up anew on each call, since the points change during the test. EventInfo
    // must be loaded and contain the profile's member, because the result of find is dereferenced
    // directly, so the first call comes after the race's screen has opened.
    const auto getMemberPoints = [] {
        const auto& rankings = Control::EventInfo->RankingList;
        const int16_t member = UserControl::ProfileData()->data.artist;
        return std::ranges::find(rankings, member, &TitleJackEventRanking::ArtistID)->Point;
    };
    UriExecuteControl::OpenUri("qv://titlejack");
    ASSERT_TRUE(Reaches(SCENE_TYPE::TitleJackEvent)) << log.lines;
    player.Run(1);
    EXPECT_TRUE(Control::IsEventMusic(1));
    const int64_t pointsBefore = getMemberPoints();
    Play({.SPerfectCount = 400, .TotalScore = 450'000, .StarCount = 3});
    UriExecuteControl::OpenUri("qv://titlejack");
    ASSERT_TRUE(Reaches(SCENE_TYPE::TitleJackEvent));
    EXPECT_EQ(getMemberPoints(), pointsBefore + 55) << "the player's song counts for their member";
    ASSERT_TRUE(Press("update"));
    EXPECT_TRUE(Until([] { return !Control::CanUpdateTime(); }));
    player.Run(1);
    player.SaveScreenshot("title_jack");
    EXPECT_TRUE(IsVisible("RemainingTimeText"));

    LobbyScene::opensPopups = true;
    RestartAfterDays(3);
    ASSERT_TRUE(ReachesPopup<TitleJackEventResultPopup>()) << log.lines;
    player.Run(2);
    player.SaveScreenshot("title_jack_result");
    ASSERT_TRUE(Press("blindBase"));
    ASSERT_TRUE(WaitForPopup<MessagePopup>());

    RestartAfterDays(5);  // the next race has begun
    // Runs the game until the old race is gone. Whether a popup appears meanwhile doesn't matter,
    // so the result is dropped.
    SeesPopupUntil<Popup>([] { return !Control::EventInfo; });
    EXPECT_FALSE(Control::EventInfo) << "the results of the previous race no longer apply";
}

}
