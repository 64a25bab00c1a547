/*
 * Tests the weekly league: GetRank reads the players from the server's reply and fills the ranking
 * up to 20 places with computer players. From the place, score and class follows whether a player
 * moves up or down. The chosen computer players are kept in a cache file, so repeated loads show
 * the same rivals. LoadLeague needs the class, computer player and card tables that the
 * constructor fills.
 */
#include "basic/paths/data_files.h"
#include "foundation/file/file_control.h"
#include "foundation/time/time_extension.h"
#include "masterdata/player/user_control.h"
#include "network/game_server.h"
#include "records/read_rows.h"
#include "state/cards/card_design.h"
#include "state/events/league_tables.h"
#include "state/events/league_weekly_control.h"
#include "state/events/npc_control.h"
#include "state/store/store_test.h"

#include <set>

namespace velmorine {

// Player 8 is called "me". Each test chooses the league that the server returns.
struct LeagueTest : GameServerTest {
    struct Device : StoreTest {
        void TestBody() override {}
    } device;
    using Control = LeagueWeeklyControl;

    LeagueTest() {
        UserControl::Close();
        network::Player player;
        player.objectId = 8, player.nickname = "me";
        UserControl::Open(player);
        Device::Sell<LeagueWeeklyInfoDataWrapper>(R"([{"code":0,"degrade":0,"promote":2,"classColor":"FF000080"},
            {"code":1,"degrade":3,"promote":2,"npcCardMingrade":4},{"code":2,"degrade":3,"promote":0}])");
        OpenComputerPlayers(40);
        Device::Sell<CardDataWrapper>(R"([{"code":5}])");
    }
    ~LeagueTest() override {
        Control::Close(), UserControl::Close();
        CardDataWrapper::Close(), NpcDataWrapper::Close(), LeagueWeeklyInfoDataWrapper::Close();
    }
    void OpenComputerPlayers(int count) {
        std::vector<NpcData> rows{size_t(count)};
        // The codes go up in steps of 3 (0, 3, 6, ...), so a code differs from its row number in
        // all rows but the first.
        for (int i = 0; i < count; ++i) rows[size_t(i)].code = int16_t(i * 3), rows[size_t(i)].nickname = i;
        FreshDevice::Open(rows), NpcDataWrapper::Open();
    }
    const LeagueWeeklyInfo& LoadLeague(const std::string& ranking, int leagueClass = 1, int64_t endAt = 1) {
        Answer(1000, fmt::format(R"({{"leagueClass":{},"endAt":{},"ranking":[{}]}})", leagueClass, endAt, ranking));
        EXPECT_EQ(ValueOf(Control::GetRank()), 1000);
        return *Control::League;
    }
    // Writes a player with one song and five empty places, marked by -1. The extra fields come
    // last, so a repeated name such as music2ID overrides the -1 before it.
    static std::string Row(int id, const char* name, int score, int updatedAt, const char* extraFields = "") {
        return fmt::format(R"({{"objectID":{},"nickname":"{}","updatedAt":{},"music1ID":3,"score1":{},"music2ID":-1,
            "music3ID":-1,"music4ID":-1,"music5ID":-1,"music6ID":-1,"appointMusic":-1{}}})",
                           id, name, updatedAt, score, extraFields);
    }
};

TEST_F(LeagueTest, RanksByScoreAndThenByLatestUpdate) {
    // 8 leads with 300. Of the three with 100, the one with the earliest update, 1, comes last,
    // and 3 stands before 2 at the same time.
    const auto& league = LoadLeague(Row(1, "a", 100, 5) + "," + Row(8, "renamed elsewhere", 300, 1) + "," +
                                    Row(2, "b", 100, 7) + "," + Row(3, "c", 100, 7));
    ASSERT_EQ(league.RankingList.size(), 20);
    std::string order;
    for (int i = 0; i < 20; ++i) {
        const Ranking& place = league.RankingList[size_t(i)];
        EXPECT_EQ(place.Rank, i);
        if (!place.IsNpc()) order += std::to_string(place.User.ObjectId()) + " ";
        else {
            // Place 0 belongs to player 8, so each computer player has a place before it. It
            // scores less than that one but at most 5 percent less, such as 95 to 99 after 100,
            // and stays at 0 once 0 is reached.
            const int previousScore = league.RankingList[size_t(i - 1)].Score;
            EXPECT_TRUE(place.Score < previousScore || previousScore == 0);
            EXPECT_GE(place.Score, int(previousScore * 0.95f));
            EXPECT_EQ(place.User.FavoriteCard()->grade, CardGrade::R);
            EXPECT_GE(place.User.FavoriteCard()->level, 1);
        }
    }
    EXPECT_EQ(order, "8 3 2 1 ");
    // The player's own name comes from UserControl, not from the reply.
    EXPECT_EQ(league.MyRanking()->Name(), "me");
    // Counted from 1, while Rank counts from 0.
    EXPECT_EQ(Control::GetMyLeagueRanking(), 1);

    // Class 1 promotes 2 and demotes 3 of 20 places: 0 and 1 go up, 17 to 19 go down. A score of 0
    // means going down even from the first place.
    const struct {
        int rank, score;
        RankState state;
    } cases[] = {{0, 1, RankState::Up},      {1, 1, RankState::Up},    {2, 1, RankState::Freeze},
                 {16, 1, RankState::Freeze}, {17, 1, RankState::Down}, {0, 0, RankState::Down}};
    for (auto& testCase : cases) {
        Ranking place;
        place.Rank = testCase.rank, place.Score = testCase.score;
        EXPECT_EQ(Control::GetRankingChangeState(place), testCase.state) << testCase.rank;
    }
    LoadLeague(Row(8, "me", 0, 1), 0);  // players can't be demoted from the lowest class
    EXPECT_EQ(Control::GetRankingChangeState(*Control::League->MyRanking()), RankState::Freeze);
    EXPECT_EQ(Control::League->ClassColor, (host::Color32{255, 0, 0, 128}));
}

TEST_F(LeagueTest, CountsBestSongsAndWeeklySong) {
    const char* songs = R"(,"music2ID":9,"score2":200,"appointMusic":7,"appointScore":50,"appointTheme":2)";
    const Ranking& me = *LoadLeague(Row(8, "me", 100, 1, songs)).MyRanking();
    EXPECT_EQ(me.Score, 350);
    EXPECT_EQ(me.RecordList().size(), 6);
    // The records are sorted by score: song 9 with 200, song 3 with 100, then empty places. An
    // index outside the six places gives -1 as well.
    EXPECT_EQ(me.TopRecord()->MusicID, 9);
    EXPECT_EQ(me.GetRecordMusic(1), 3);
    EXPECT_EQ(me.GetRecordMusic(2), -1);
    EXPECT_EQ(me.GetRecordScore(6), -1);
    EXPECT_EQ(me.GetRecordScore(-1), -1);
    EXPECT_EQ(Control::AppointThemeID(), 2);
    const auto countsSong = [](int16_t songCode) { return Control::IsLeagueWeeklyPlayedAsMusicCode(songCode); };
    EXPECT_TRUE(countsSong(3) && countsSong(9) && countsSong(7));
    // -1 marks empty places in the reply, so it must not pass for a played song.
    EXPECT_FALSE(countsSong(-1) || countsSong(4));

    LoadLeague(Row(8, "me", 100, 1, R"(,"appointMusic":7,"appointTheme":-1)"));
    EXPECT_TRUE(Control::IsAppointMusicOpen() && !Control::IsAppointMusicLimitTheme());
    EXPECT_FALSE(countsSong(7)) << "not played yet";
}

TEST_F(LeagueTest, KeepsComputerPlayersForOneWeek) {
    const std::string path = DataFiles::NPC_CACHE_PATH;
    LoadLeague(Row(8, "me", 100, 1));
    const auto readCachedPlayers = [&] {
        std::vector<int> codes;
        const auto players = FileControl::Load<std::vector<NpcControl::NpcInfo>>(path);
        for (auto& npc : *players) codes.push_back(npc.npcDataCode);
        return codes;
    };
    const auto originalPlayers = readCachedPlayers();
    EXPECT_EQ(std::set(originalPlayers.begin(), originalPlayers.end()).size(), 20);
    LoadLeague(Row(8, "me", 100, 1));
    EXPECT_EQ(readCachedPlayers(), originalPlayers);
    // Forces a new choice at the next load. It draws from 40, so getting the same 20 in the same
    // order is practically impossible.
    NpcControl::SetBuilding(true);
    LoadLeague(Row(8, "me", 100, 1));
    EXPECT_NE(readCachedPlayers(), originalPlayers);

    // A broken cache file is replaced instead of failing the load.
    FileControl::WriteAllText(path, "[{]");
    EXPECT_EQ(LoadLeague(Row(8, "me", 100, 1)).RankingList.size(), 20);
    EXPECT_EQ(readCachedPlayers().size(), 20);
    OpenComputerPlayers(3);  // fewer players than the ranking has places
    // With three rows the same players fill several places; with none, the places stay but have no
    // user.
    EXPECT_TRUE(LoadLeague(Row(8, "me", 100, 1)).RankingList[19].IsNpc());
    OpenComputerPlayers(0);
    EXPECT_FALSE(LoadLeague(Row(8, "me", 100, 1)).RankingList[19].User.Entity);
}

TEST_F(LeagueTest, LobbyAnnouncesChanges) {
    const auto showsSpeechBubble = [&](const std::string& ranking, int league, int64_t endAt) {
        // Cleared before each load, so the result shows whether this load set it.
        Control::IsSpeechBubble.Set(false);
        LoadLeague(ranking, league, endAt);
        return Control::IsSpeechBubble();
    };
    // The second ranking adds a player with 200 and so moves "me" from the first place to the
    // second.
    const std::string firstRanking = Row(8, "me", 100, 1), secondRanking = firstRanking + "," + Row(1, "a", 200, 1);
    EXPECT_TRUE(showsSpeechBubble(firstRanking, 1, 10));
    EXPECT_FALSE(showsSpeechBubble(firstRanking, 1, 10));
    EXPECT_TRUE(showsSpeechBubble(secondRanking, 1, 10)) << "another rank";
    EXPECT_TRUE(showsSpeechBubble(secondRanking, 2, 10)) << "another class";
    EXPECT_TRUE(showsSpeechBubble(secondRanking, 2, 20)) << "another week";
    EXPECT_TRUE(showsSpeechBubble(secondRanking, 2, INT64_MAX)) << "a week that never ends";
    // A failed request leaves the last league in place.
    Answer(ResponseCode::EXCEPT);
    EXPECT_NE(ValueOf(Control::GetRank()), 1000);
    EXPECT_TRUE(Control::IsOpened());
}

}
