/*
 * Plays through the weekly league against the test server: a song improves the player's rank, the
 * week ends with a result popup, and a new week begins at zero. Other tests follow the ways into
 * and out of the league popup, by link, from the lobby and through its buttons. The league's state
 * lives in static members of LeagueWeeklyControl, which the tests read between steps. Requests and
 * scene changes take several frames, so they are awaited with Reaches, WaitForPopup or Until
 * before the test goes on.
 */
#include "app/events/events_test.h"
#include "screens/events/league/league_result_popups.h"
#include "screens/events/league/league_weekly_popup.h"
#include "shared_ui/links/uri_execute_control.h"
#include "state/music/select_music_control.h"

namespace velmorine {

TEST_F(EventsTest, SongImprovesLeagueRankAndWeekEndsWithRewards) {
    SkipTutorial();
    ASSERT_EQ(ValueOf(LeagueWeeklyControl::GetRank()), 1000);
    const int rankBefore = LeagueWeeklyControl::GetMyLeagueRanking();
    Play({.SPerfectCount = 400, .TotalScore = 200'000, .StarCount = 3});
    EXPECT_TRUE(SeesPopupUntil<LeagueWeeklyReversalPopup>([this] { return IsVisible("ways"); }));
    // Ranks count from the top, so a better place is a smaller number.
    EXPECT_LT(LeagueWeeklyControl::GetMyLeagueRanking(), rankBefore);
    // Copied before the restart, because League describes a later week afterwards.
    const DateTime firstWeekEnd = LeagueWeeklyControl::League->EndTime;

    LobbyScene::opensPopups = true;
    RestartAfterDays(5);
    EXPECT_TRUE(ReachesPopup<LeagueWeeklyResultPopup>());
    RestartAfterDays(0);  // the game is closed while this popup is open, so the popup must reappear
    EXPECT_TRUE(ReachesPopup<LeagueWeeklyResultPopup>());
    // The comma drops the result of Press, so frames without the button don't matter. Until
    // evaluates its condition once more after success, so a further press has to be harmless.
    EXPECT_TRUE(Until([this] { return player.Press("btnOk"), !LeagueWeeklyControl::LoadUnseenResult(); }))
        << "the result appears until it is confirmed";
    EXPECT_GT(LeagueWeeklyControl::League->EndTime, firstWeekEnd);
    EXPECT_EQ(LeagueWeeklyControl::League->MyRanking()->Score, 0);
}

// A week in which the league has no special event.
struct OrdinaryWeekTest : EventsTest {
    OrdinaryWeekTest() : EventsTest(false, friday - 7 * day) {}
};

TEST_F(OrdinaryWeekTest, LeagueOpensNameCardsRewardsAndSongs) {
    SkipTutorial();
    StartPlay();
    const int16_t songCode = GameControl::SelectedMusicCode;
    GameControl::OpenResults() = {.SPerfectCount = 400, .TotalScore = 200'000, .StarCount = 3};
    ASSERT_EQ(ValueOf(StageControl::StageComplete()), 1000);
    for (const char* link : {"qv://league", "qv://leagueevent"}) {
        SCOPED_TRACE(link);
        // Set again for each link, so that the check at the end of the round can't pass on the
        // false left by the previous one.
        LeagueWeeklyControl::IsSpeechBubble.Set(true);
        UriExecuteControl::OpenUri(link);
        auto* league = WaitForPopup<LeagueWeeklyPopup>();
        ASSERT_TRUE(league) << log.lines;
        auto& list = league->LeagueInfoView().RankingListView();
        // The leader is shown apart from the list, behind the button "best". The list therefore
        // has one entry fewer than MaxCount, and its numbers lag by one: index 3 in RankingList is
        // number 2 here.
        EXPECT_EQ(list.Scroller().count(), LeagueWeeklyControl::MaxCount - 1);

        const auto& rankings = LeagueWeeklyControl::League->RankingList;
        const auto rival =
            std::ranges::find_if(rankings, [](const Ranking& ranking) { return !ranking.IsNpc() && !ranking.IsMe(); });
        ASSERT_NE(rival, rankings.end());
        const int rivalIndex = int(rival - rankings.begin());
        if (rivalIndex == 0) ASSERT_TRUE(Press("best"));
        else list.DoEvent(LeagueWeeklyRankingListView::EVENT::User, {.number = double(rivalIndex - 1)});
        auto* nameCard = WaitForPopup<NameCardPopup>();
        ASSERT_TRUE(nameCard);
        EXPECT_EQ(nameCard->GetParam<NameCardParam>().player.Name(), rival->Name());
        ASSERT_TRUE(Press("btnClose"));

        EXPECT_TRUE(IsVisible("share"));
        ASSERT_TRUE(Press("rewards"));
        ASSERT_TRUE(WaitForPopup<RewardInfoPopup>());
        EXPECT_FALSE(IsVisible("share"));
        ASSERT_TRUE(Press("btnClose"));
        ASSERT_TRUE(WaitForPopup<LeagueWeeklyPopup>());
        // Replaces the selection, so that the button "song" has to bring back songCode, even
        // though the filter hides that song.
        GameControl::SelectedMusicCode = 2;
        SelectMusicControl::MusicList_Filtering_Clear = NoClear;  // hides the song from the list
        ASSERT_TRUE(Press("song"));
        ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
        EXPECT_TRUE(Until([] { return !Popup::Focused() && !LeagueWeeklyControl::IsSpeechBubble(); }));
        EXPECT_EQ(GameControl::SelectedMusicCode, songCode);
    }
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(EventsTest, LobbyAnnouncesLeagueNewsUntilOpened) {
    ASSERT_EQ(ValueOf(LeagueWeeklyControl::GetRank()), 1000);
    SceneControl::OpenScene(SCENE_TYPE::Lobby);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Lobby));
    EXPECT_TRUE(Until([this] { return IsVisible("leagueNews"); }));
    player.Run(0.5), player.SaveScreenshot("lobby_league_news");

    SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    // A link to the league, which the lobby opens.
    URLSchemeReceiver::strAnnounceReceived = "qv://league";
    SceneControl::OpenScene(SCENE_TYPE::Lobby);
    ASSERT_TRUE(WaitForPopup<LeagueWeeklyPopup>());
    ASSERT_TRUE(Press("home"));
    EXPECT_TRUE(Until([this] { return !Popup::Focused() && !IsVisible("leagueNews"); }));
}

TEST_F(EventsTest, HomeButtonOfLeagueOpensLobby) {
    // Starts outside the lobby, so that arriving there shows that the button changed the scene.
    SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    UriExecuteControl::OpenUri("qv://league");
    ASSERT_TRUE(WaitForPopup<LeagueWeeklyPopup>());
    ASSERT_TRUE(Press("home"));
    EXPECT_TRUE(Reaches(SCENE_TYPE::Lobby) && Until([] { return !Popup::Focused(); }));
}

}
