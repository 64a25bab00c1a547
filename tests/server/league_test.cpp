/*
 * Tests the weekly league through requests at chosen times, and the leaderboard directly on a
 * store. The league tests move the clock with MoveTo(), play songs and then ask for the ranking or
 * the reward. Collecting the reward is what closes an old week and reveals the new class, so the
 * order of these requests matters. The leaderboard tests check ranks, ties and the upgrade of an
 * older table without a running server.
 */
#include "network/command/events.h"
#include "network/command/game.h"
#include "network/command/messages.h"
#include "server/leaderboard.h"
#include "server/rules/league_weeks.h"
#include "server_test.h"

#include <algorithm>

namespace velmorine::server {

class LeagueTest : public ServerTest {
protected:
    LeagueTest() {
        // One second after the end of a week, so each test starts with nearly a whole week ahead.
        MoveTo(EndOfWeek(now) + 1000);  // a Monday
        SignIn();
    }
    static constexpr int64_t hour = 3'600'000, day = 24 * hour;

    void MoveTo(int64_t time) {  // also switches to the master data of that time, as the game does
        now = time;
        ReadVersion();
    }
    void Play(int16_t songCode, int score) {
        const auto session = Ask(GameCommand::stageStart, songCode, Difficult::EASY, -1).result;
        Complete(session, score);
    }
    // Separate from Play(), so that a test can move the clock between the start and the end of a
    // song.
    void Complete(int64_t session, int score) {
        EXPECT_GT(Ask(GameCommand::stageComplete, session, score, 0, 0, 300, 0, 300, {}, 0, 1, {}, "").code, 0);
    }
    LeagueWeekly League() { return Ask(LeagueWeeklyCommand::getRank).result; }
    // Fetches new messages before listing them, and keeps only those with the subject of the
    // league reward. The IDs let a test notice if a message was sent twice.
    std::vector<int64_t> Messages() {
        Ask(PostBoxCommand::pullNoticeMessage);
        std::vector<int64_t> ids;
        for (const Message& message : Ask(PostBoxCommand::getMessageList).result)
            if (message.subject == "Locale@70210100") ids.push_back(message.objectID);
        return ids;
    }
    // The player must be in the ranking, because the search result is used unchecked. The
    // reference points into `league`, so callers that pass a temporary must copy the row.
    const LeagueWeeklyRanking& OwnRanking(const LeagueWeekly& league) {
        return *std::ranges::find(league.ranking, MyId(), &LeagueWeeklyRanking::objectId);
    }
    // Asks the server once and keeps the answer. A test that changes the player must set myId back
    // to 0.
    int64_t MyId() { return myId ? myId : myId = Me().objectId; }
    int64_t myId = 0;
};

static int TotalOf(const LeagueWeeklyRanking& row) {
    return row.score1 + row.score2 + row.score3 + row.score4 + row.score5 + row.score6 + row.appointScore;
}

TEST_F(LeagueTest, ImprovesTheScoresOfRivalsDuringTheWeek) {
    std::map<int64_t, int> previousScores;
    // The clock moves after each check, so the seven checks all fall within the week that began on
    // Monday.
    for (int days = 0; days < 7; ++days, MoveTo(now + day)) {
        const LeagueWeekly league = League();
        EXPECT_EQ(league.ranking.size(), 18);  // the game itself adds the last two
        EXPECT_TRUE(std::ranges::is_sorted(league.ranking, std::greater(), TotalOf));
        for (const auto& row : league.ranking) {
            // A row that was not seen before starts at 0, so the first day only requires that no
            // total is negative.
            EXPECT_GE(TotalOf(row), previousScores[row.objectId]) << row.nickname;
            previousScores[row.objectId] = TotalOf(row);
        }
    }
    // The signed-in player plays nothing here, so these scores come from the rivals.
    EXPECT_GE(std::ranges::count_if(previousScores, [](auto& row) { return row.second > 0; }), 15);
}

TEST_F(LeagueTest, PromotesPlayersByTheirBestSongs) {
    const LeagueWeekly firstWeek = League();
    // The best score is in the middle, so keeping either the first or the last one would fail.
    for (const int score : {300'000, 400'000, 350'000}) Play(1, score);
    Play(2, 200'000);
    const auto myRow = OwnRanking(League());
    EXPECT_EQ(myRow.music1Id, 1);
    EXPECT_EQ(myRow.score1, 400'000);
    EXPECT_EQ(myRow.music2Id, 2);
    // -1 marks a place without a song.
    EXPECT_EQ(myRow.music3Id, -1);
    EXPECT_EQ(Ask(LeagueWeeklyCommand::getWeeklyReward).code, ResponseCode::NOT_REWARD_TIMING);

    // A song that ends after the end of the week counts towards the next week.
    MoveTo(firstWeek.endAt - 1000);
    // Starts one second before the end of the week and is completed one second after it.
    const auto session = Ask(GameCommand::stageStart, 4, Difficult::EASY, -1).result;
    MoveTo(firstWeek.endAt + 1000);
    Complete(session, 123'456);
    const LeagueWeekly finishedWeek = League();
    EXPECT_EQ(finishedWeek.endAt, firstWeek.endAt) << "the old week is shown until its reward is collected";
    EXPECT_EQ(TotalOf(OwnRanking(finishedWeek)), TotalOf(myRow));

    const int diamonds = Me().freeDiamond;
    const auto reward = Ask(LeagueWeeklyCommand::getWeeklyReward);
    EXPECT_EQ(reward.result.leagueClass, LeagueWeeklyClass::CLASS_BRONZE_1);
    EXPECT_EQ(reward.result.updateClass, LeagueWeeklyClass::CLASS_BRONZE_2);
    EXPECT_EQ(reward.result.ranking.size(), 18);
    EXPECT_GT(Me().freeDiamond, diamonds);
    // The first request has closed the week, so the same reward can't be collected twice.
    EXPECT_EQ(Ask(LeagueWeeklyCommand::getWeeklyReward).code, ResponseCode::ALREADY_RECEIVE_REWARD);
    const LeagueWeekly nextWeek = League();
    EXPECT_EQ(nextWeek.leagueClass, LeagueWeeklyClass::CLASS_BRONZE_2);
    EXPECT_EQ(nextWeek.endAt, firstWeek.endAt + 7 * day);
    EXPECT_EQ(OwnRanking(nextWeek).score1, 123'456);
}

TEST_F(LeagueTest, KeepsRewardsForAbsentPlayers) {
    // There has been no league request or song yet, so there is no week to reward.
    EXPECT_EQ(Ask(LeagueWeeklyCommand::getWeeklyReward).code, ResponseCode::REWARD_TIME_OVER)
        << "the player didn't take part";
    const LeagueWeekly firstWeek = League();
    Play(1, 450'000);
    // Two days into the second week after the first one. The ranking must still show the first
    // week, since its reward has not been collected.
    MoveTo(firstWeek.endAt + 9 * day);
    EXPECT_TRUE(Messages().empty());
    EXPECT_EQ(League().endAt, firstWeek.endAt);
    EXPECT_FALSE(Ask(LeagueWeeklyCommand::getWeeklyReward).result.reward.empty()) << "late, but in time";

    const LeagueWeekly secondWeek = League();
    EXPECT_EQ(secondWeek.leagueClass, LeagueWeeklyClass::CLASS_BRONZE_2);
    EXPECT_EQ(secondWeek.endAt, EndOfWeek(now)) << "weeks of absence are skipped";
    Play(1, 450'000);
    // Now it is too late to collect the reward by request.
    MoveTo(now + 30 * day);
    EXPECT_EQ(Ask(LeagueWeeklyCommand::getWeeklyReward).code, ResponseCode::REWARD_TIME_OVER);
    const auto messages = Messages();
    EXPECT_FALSE(messages.empty()) << "the reward must be sent as a message";
    // Asking again must not send the reward a second time.
    EXPECT_EQ(Messages(), messages);
    const LeagueWeekly thirdWeek = League();
    EXPECT_EQ(thirdWeek.endAt, EndOfWeek(now));
    EXPECT_EQ(thirdWeek.leagueClass, LeagueWeeklyClass::CLASS_BRONZE_3) << "the player must be promoted nevertheless";

    // Exactly at endAt, the week already counts as finished.
    MoveTo(thirdWeek.endAt);  // not playing means demotion and no reward
    const auto idleWeekReward = Ask(LeagueWeeklyCommand::getWeeklyReward).result;
    EXPECT_TRUE(idleWeekReward.reward.empty());
    EXPECT_EQ(idleWeekReward.updateClass, LeagueWeeklyClass::CLASS_BRONZE_2);
}

TEST_F(LeagueTest, CountsPromotionsAfterTheClockWasAhead) {
    const int64_t monday = now;
    // Joins a week two weeks ahead in the lowest class, then sets the clock back. The loop below
    // reaches that same week again after two promotions, and its stored class must not hide them.
    MoveTo(monday + 14 * day);
    EXPECT_EQ(League().leagueClass, LeagueWeeklyClass::CLASS_BRONZE_1);
    MoveTo(monday);
    for (int week = 0; week < 2; ++week) {
        EXPECT_EQ(League().endAt, EndOfWeek(now));
        Play(1, 450'000);
        MoveTo(now + 7 * day);
        Ask(LeagueWeeklyCommand::getWeeklyReward);
    }
    EXPECT_EQ(League().leagueClass, LeagueWeeklyClass::CLASS_BRONZE_3);
}

TEST_F(LeagueTest, DemotesNobodyIfTheClockWasBehind) {
    // Absent for one week and then for two: each played week promotes by one class, from Bronze 1
    // to Bronze 3, and the gap costs nothing.
    for (const int weeks : {1, 2}) {
        League(), Play(1, 450'000);
        MoveTo(now + weeks * 7 * day);
        Ask(LeagueWeeklyCommand::getWeeklyReward);
    }
    EXPECT_EQ(League().leagueClass, LeagueWeeklyClass::CLASS_BRONZE_3);
    // Returns to the week that was skipped above. No song is played in it, yet neither the way
    // back nor the reward afterwards may lower the class.
    MoveTo(now - 7 * day);
    EXPECT_EQ(League().leagueClass, LeagueWeeklyClass::CLASS_BRONZE_3);
    MoveTo(now + 7 * day);
    EXPECT_EQ(Ask(LeagueWeeklyCommand::getWeeklyReward).result.updateClass, LeagueWeeklyClass::CLASS_BRONZE_3);
    EXPECT_EQ(League().leagueClass, LeagueWeeklyClass::CLASS_BRONZE_3);
}

TEST_F(LeagueTest, PutsPlayersInTheSameGroup) {
    Play(1, 300'000);
    const int64_t firstPlayerId = MyId();
    // Forgets both the ID and the account, so that a second player signs in.
    myId = 0, me = {};
    SignIn();
    const LeagueWeekly league = League();
    EXPECT_EQ(OwnRanking(league).score1, 0);
    const auto firstPlayer = std::ranges::find(league.ranking, firstPlayerId, &LeagueWeeklyRanking::objectId);
    ASSERT_NE(firstPlayer, league.ranking.end());
    EXPECT_EQ(firstPlayer->score1, 300'000);
    // The second player takes a place in the group instead of enlarging it.
    EXPECT_EQ(league.ranking.size(), 18);
}

TEST(LeaderboardTest, RanksStoredAndSimulatedPlayersExactly) {
    const std::string folder = testing::TempDir() + "/ranked";
    std::filesystem::remove_all(folder);
    Store store(folder);
    // Accounts 7 and 8 are simulated: they are passed in, not stored with Put().
    Leaderboard list(store, "event", {{.account = 7, .points = 50, .updatedAt = 5}, {.account = 8, .points = 10}});
    // Entries of another board in the same store must not appear in this one.
    Leaderboard(store, "another").Put(1, 1000, 1);
    // Four accounts end up with 50 points. The latest update ranks first, then the higher account:
    // 104 and 103 (time 9), 7 (time 5), 102 (time 1).
    list.Put(101, 90, 1), list.Put(102, 50, 1), list.Put(103, 50, 9), list.Put(104, 50, 9);
    list.Put(101, 20, 2);  // replaces this player's 90 points

    const auto accounts = [](const std::vector<LeaderboardEntry>& entries) {
        std::string text;
        for (const LeaderboardEntry& entry : entries)
            text += std::to_string(entry.rank) + ":" + std::to_string(entry.account) + " ";
        return text;
    };
    EXPECT_EQ(accounts(list.TopEntries(100)), "0:104 1:103 2:7 3:102 4:101 5:8 ");
    EXPECT_EQ(accounts(list.TopEntries(3)), "0:104 1:103 2:7 ");
    // Asks for two entries before and one after rank 3, which gives ranks 1 to 4. The next two
    // calls show that the range is cut off at both ends of the list.
    EXPECT_EQ(accounts(list.EntriesAround(102, 2, 1)), "1:103 2:7 3:102 4:101 ");
    EXPECT_EQ(accounts(list.EntriesAround(104, 5, 1)), "0:104 1:103 ");
    EXPECT_EQ(accounts(list.EntriesAround(8, 1, 5)), "4:101 5:8 ");
    EXPECT_EQ(list.Find(102)->rank, 3);
    EXPECT_FALSE(list.Find(1));
    // Removes the stored entries, while the simulated ones remain.
    list.Clear();
    EXPECT_EQ(accounts(list.TopEntries(9)), "0:7 1:8 ");

    Leaderboard largeBoard(store, "many");
    std::map<int64_t, int64_t> points;  // 400 accounts; the points of the first 200 are updated later
    // Account 0, for example, first gets 0 points and then, at i = 400, 3167600 % 9000 = 8600. The
    // map keeps the last value, as the board should.
    for (int64_t i = 0; i < 600; ++i) largeBoard.Put(i % 400, points[i % 400] = i * 7919 % 9000, 1);
    for (auto& [account, accountPoints] : points) {
        // All updates have the same time, so the account decides between equal points. The number
        // of entries before an account is its rank, counted from 0.
        const auto isBefore = [&](auto& other) {
            return std::pair(other.second, other.first) > std::pair(accountPoints, account);
        };
        ASSERT_EQ(largeBoard.Find(account)->rank, std::ranges::count_if(points, isBefore)) << account;
    }
    std::filesystem::remove_all(folder);
}

TEST(LeaderboardTest, UpgradesOlderDatabases) {
    const std::string folder = testing::TempDir() + "/ranked";
    std::filesystem::remove_all(folder), std::filesystem::create_directories(folder);
    // The temporary object closes the database at the end of the statement, before a Store opens
    // the file.
    Database(folder + "/accounts.db")
        .Run(
            "CREATE TABLE ranked (board TEXT, account INTEGER, points INTEGER, updatedAt INTEGER,"
            " PRIMARY KEY (board, account)) WITHOUT ROWID;"
            "INSERT INTO ranked VALUES ('marathon/1/5', 7, 5000, 0), ('marathon/1/5', 8, 900, 0)");
    // The first round opens the old table, the second one the result of the first. Both must keep
    // the two rows, and Put() must replace a row rather than add one.
    for (int attempt = 0; attempt < 2; ++attempt) {
        Store store(folder);
        Leaderboard list(store, "marathon/1/5");
        ASSERT_TRUE(list.Find(8));
        EXPECT_EQ(list.Find(8)->rank, 1);
        list.Put(7, 5000 + attempt, 0);
        EXPECT_EQ(list.TopEntries(9).size(), 2);
    }
    std::filesystem::remove_all(folder);
}

}
