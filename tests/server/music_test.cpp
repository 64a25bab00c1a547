/*
 * Tests what depends on songs: weekly rankings, goals and their rewards, unlocking, live videos
 * and the statistics on name cards. Results come from `Play`, which starts a song, keeps the
 * session and completes it with the given score, misses and combo. The fixture also loads the
 * game's tables into `content`, so limits and prices are compared with the same data instead of
 * fixed numbers. Several tests switch to a second player with `SignInNewPlayer` and still ask
 * about the first one by ID. Where a state would take long to reach by playing, it is written with
 * `Put`.
 */
#include "server/rules/music.h"

#include "network/command/game.h"
#include "network/command/messages.h"
#include "network/command/profile.h"
#include "records/growth/song_goals.h"
#include "server/rules/npcs.h"
#include "server/rules/player.h"
#include "server_test.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <set>

namespace velmorine::server {

using namespace ResponseCode;
using enum Difficult;

struct MusicTest : ServerTest {
    // The tables are read from the build folder, so the assets must be built before these tests
    // run. They are loaded before the player signs in.
    MusicTest() : content(SOURCES "/build/assets/", server->key(), "", now) { SignInNewPlayer(); }

    int64_t SignInNewPlayer() {  // signs in a new player with plenty of headphones
        // Clearing `me` makes `SignIn` create a new account. The previous player stays in the
        // database and can still appear in rankings.
        me = {};
        network::Player player = SignIn();
        player.freeHeadphone = 500;
        Put(player.objectId, players, 0, player);
        return player.objectId;
    }
    // Stores the session for the `stageComplete` in `Play` and returns the code, so tests can also
    // check songs that must be refused.
    int Start(int16_t songCode, Difficult difficulty) {
        const auto start = Ask(GameCommand::stageStart, songCode, difficulty, -1);
        session = start.result;
        return start.code;
    }
    // Treats a song as having 100 notes: one miss leaves 99 hits. 200 misses would give a negative
    // number, so the hits are limited to 0; the tests use this for a song that isn't cleared.
    // Start and completion must both succeed.
    void Play(int score, Difficult difficulty = NORMAL, int16_t songCode = 1, int misses = 0, int combo = 100) {
        EXPECT_EQ(Start(songCode, difficulty), OK);
        EXPECT_EQ(Ask(GameCommand::stageComplete, session, score, int16_t(misses), 0, 0,
                      int16_t(std::max(100 - misses, 0)), int16_t(combo), {}, 0, 0, {}, "[]")
                      .code,
                  OK);
    }
    std::vector<RankingUserInfo> TopHundred(Difficult difficulty = NORMAL) {
        return Ask(GameCommand::getRankTopHundred, 1, difficulty).result.rankingUserInfo;
    }
    // The first row is the best player. The own row follows at index 1 once there is a score, so a
    // size of 1 means no score yet.
    std::vector<RankingUserInfo> TopAndMe() {
        return Ask(GameCommand::getRankTopNMe, 1, NORMAL).result.rankingUserInfo;
    }
    // Finds the goals of song 1 for one difficulty. `row` chooses the column of the song's entry
    // that holds the code of its goals, for example `normalMusicGoal`. Both lookups must succeed,
    // because the results are dereferenced.
    const MusicGoalData& Goals(int16_t MusicData::* row) {
        return *content.Find(Sheet<MusicGoalData>{"musicgoal"}, content.Find(songSheet, 1)->*row);
    }

    const Content content;
    int64_t session = 0;
};

TEST_F(MusicTest, RanksNewPlayersAmongSimulatedOnes) {
    const auto simulatedPlayers = TopHundred();
    ASSERT_GE(simulatedPlayers.size(), 60);
    for (size_t rank = 0; rank < simulatedPlayers.size(); ++rank) {
        // Ranks for songs start at 0, unlike those of a marathon.
        EXPECT_EQ(simulatedPlayers[rank].rank, rank);
        // Equal scores are allowed; they just must not rise further down.
        if (rank) EXPECT_LE(simulatedPlayers[rank].score, simulatedPlayers[rank - 1].score);
        EXPECT_FALSE(simulatedPlayers[rank].nickname.empty());
        EXPECT_TRUE(simulatedPlayers[rank].favoriteCard && simulatedPlayers[rank].profileCode &&
                    simulatedPlayers[rank].nationCode);
    }
    EXPECT_EQ(TopAndMe().size(), 1) << "the player has no score yet";

    const MusicGoalData& goals = Goals(&MusicData::normalMusicGoal);
    // A score at the first goal should land in the lower half of the simulated players.
    Play(goals.ScoreReached1);
    const int firstRank = TopAndMe().at(1).rank;
    EXPECT_GT(firstRank, 30);
    EXPECT_LT(firstRank, 59);
    // Half the score must not replace the better result.
    Play(goals.ScoreReached1 / 2);
    EXPECT_EQ(TopAndMe().at(1).score, goals.ScoreReached1);
    // A quarter above the fourth goal beats all simulated players. The multiplication comes first,
    // since 5 / 4 alone would be 1 in integers.
    Play(goals.ScoreReached4 * 5 / 4);
    EXPECT_EQ(TopAndMe().at(1).rank, 0);
    // The player is added to the simulated ones and doesn't push anybody off the list.
    EXPECT_EQ(TopHundred().size(), simulatedPlayers.size() + 1);
    EXPECT_EQ(TopHundred(HARD).size(), simulatedPlayers.size()) << "each difficulty has its own ranking";
}

TEST_F(MusicTest, RanksPlayersTogetherAndRestartsEveryWeek) {
    // High enough to lead the simulated players too, so the two real ones take the first places.
    Play(400'000);
    const int64_t rival = Me().objectId;
    const int64_t id = SignInNewPlayer();
    // The new player has no score yet, so the first row is the rival's.
    EXPECT_EQ(TopAndMe().at(0).objectId, rival);
    Play(450'000);
    EXPECT_EQ(TopAndMe().at(0).objectId, id);
    EXPECT_EQ(TopHundred().at(1).objectId, rival);

    const auto hall = Ask(GameCommand::getRankOfHonor, NORMAL).result;
    EXPECT_EQ(hall.hallOfFameInfo.size(), content.Rows(songSheet).size());
    EXPECT_EQ(std::ranges::find(hall.hallOfFameInfo, 1, &HallOfFameInfo::music)->user.objectId, id);
    // At exactly `endTime` the next week has begun: the own score is gone, and the ranking gets a
    // later end.
    now = hall.endTime;
    EXPECT_EQ(TopAndMe().size(), 1);
    EXPECT_GT(Ask(GameCommand::getRankTopHundred, 1, NORMAL).result.endTime, now);
    // 3 and -1 are just outside the three difficulties and must be refused.
    EXPECT_EQ(Ask(GameCommand::getRankTopHundred, 1, Difficult(3)).code, EXCEPT);
    EXPECT_EQ(Ask(GameCommand::getRankOfHonor, Difficult(-1)).code, EXCEPT);
}

TEST_F(MusicTest, RewardsGoalsOnce) {
    const auto takeGoalRewards = [&] { return Ask(MusicGoalStatusCommand::getMusicGoalRewards, 1).result; };
    EXPECT_TRUE(takeGoalRewards().reward.empty());
    const auto goals = song_goals::GoalsOf(Goals(&MusicData::easyMusicGoal));
    // Index 1 is the second score goal, so reaching it also reaches the first one.
    const int score = goals[song_goals::Score][1].value;
    // The score is high enough, but 200 misses mean that the song isn't cleared and nothing is
    // earned.
    Play(score, EASY, 1, 200);
    EXPECT_TRUE(takeGoalRewards().reward.empty()) << "the song was not cleared";

    Play(score, EASY, 1, 0, goals[song_goals::Combo][0].value);
    EXPECT_TRUE(takeGoalRewards().reward.empty()) << "the very first clear shows no goals";
    // A weak second clear is enough to release what the first one earned. The best score and combo
    // remain from before.
    Play(1, EASY, 1, 0, 0);
    EXPECT_EQ(Ask(MusicGoalStatusCommand::getMusicGoalStatus, 1).result.easyScoreRewardLvl, 0);
    const int points = Me().freeRhythmPoint;
    const auto firstRewards = takeGoalRewards();
    // Both parts must be 0: the state before the rewards hides the score that was already reached,
    // so that the game can show the change.
    EXPECT_EQ(firstRewards.beforeData.easyScore + firstRewards.beforeData.easyScoreRewardLvl, 0);
    EXPECT_EQ(firstRewards.data.easyScore, score);
    EXPECT_EQ(firstRewards.data.easyScoreRewardLvl, 2);
    EXPECT_EQ(firstRewards.data.easyComboRewardLvl, 1);
    EXPECT_EQ(firstRewards.data.easyClearRewardLvl, 1);
    // Two rewards for the score, one for the combo and one for clearing the song.
    EXPECT_EQ(firstRewards.reward.size(), 4);
    EXPECT_EQ(Me().freeRhythmPoint,
              points + goals[song_goals::Score][0].quantity + goals[song_goals::Score][1].quantity);

    // Asking again gives nothing, and the earlier state now starts at the level already rewarded.
    const auto repeatedRewards = takeGoalRewards();
    EXPECT_TRUE(repeatedRewards.reward.empty());
    EXPECT_EQ(repeatedRewards.beforeData.easyScoreRewardLvl, 2);
    // Of the three plays, the one with 200 misses doesn't count as a clear.
    EXPECT_EQ(Ask(MusicGoalStatusCommand::getMusicGoalStatus, 1).result.easyClear, 2);
}

// After a song, the game only shows that song's goals, so rewards left over from other songs are sent as messages.
TEST_F(MusicTest, SendsRewardsForOtherSongsAsMessages) {
    const auto goals = song_goals::GoalsOf(Goals(&MusicData::easyMusicGoal));  // on EASY, all songs have the same goals
    const auto takeGoalRewards = [&](int16_t songCode) {
        return Ask(MusicGoalStatusCommand::getMusicGoalRewards, songCode).result;
    };
    // Adds up the items by type, as the goals may be sent in one or several messages. Other
    // subjects are skipped.
    const auto messages = [&] {
        std::map<ItemCategory, int> quantities;
        for (auto& message : Ask(PostBoxCommand::getMessageList).result)
            if (message.subject == "Locale@70210140") {
                quantities[*message.provideItem] += *message.quantity;
                EXPECT_GT(message.expiredAt, now + 89 * day) << "new players have plenty of time";
            }
        return quantities;
    };
    const auto& score = goals[song_goals::Score];
    // Reaches the first two score goals of song 1. The combo of 0 keeps combo rewards out of the
    // sums below.
    Play(score[1].value, EASY, 1, 0, 0);
    EXPECT_TRUE(takeGoalRewards(1).reward.empty());
    EXPECT_TRUE(messages().empty()) << "rewards are only sent after the next song";

    Play(score[0].value, EASY, 2, 0, 0);
    const int points = Me().freeRhythmPoint;
    // Asking about song 2 gives its own reward directly and sends the two from song 1 by message.
    const auto secondSongRewards = takeGoalRewards(2);
    EXPECT_EQ(secondSongRewards.data.easyScore, score[0].value);
    EXPECT_EQ(secondSongRewards.reward.size(), 1);
    EXPECT_EQ(Me().freeRhythmPoint, points + score[0].quantity);
    const std::map<ItemCategory, int> firstSongRewards{
        {ItemCategory::FreeRhythmPoint, score[0].quantity + score[1].quantity}};
    EXPECT_EQ(messages(), firstSongRewards);
    // Neither song gives its rewards again, and the next line checks that no more messages arrive.
    EXPECT_TRUE(takeGoalRewards(1).reward.empty() && takeGoalRewards(2).reward.empty());
    EXPECT_EQ(messages(), firstSongRewards);

    Play(score[1].value, EASY, 2, 0, 0);  // the game is closed before the result screen appears
    Play(1, EASY, 4, 0, 0);
    EXPECT_TRUE(takeGoalRewards(4).reward.empty());
    // Song 1 sent its first and second reward earlier. Song 2 adds just its second one, because
    // its first was given directly. That makes the first quantity once and the second twice.
    EXPECT_EQ(messages().at(ItemCategory::FreeRhythmPoint), score[0].quantity + 2 * score[1].quantity);
}

TEST_F(MusicTest, CanRewardEveryGoal) {
    const int64_t id = Me().objectId;
    for (const MusicData& song : content.Rows(songSheet)) {
        MusicGoalStatusData progress;
        for (const Difficult difficulty : {EASY, NORMAL, HARD}) {
            // Pointers to the members for one difficulty, so the loop can fill the easy, normal
            // and hard fields with the same code.
            const song_goals::ProgressFields& fields = *song_goals::ProgressFieldsOf(difficulty);
            // The largest values the fields can hold reach every goal at once.
            progress.*fields.score = INT32_MAX, progress.*fields.clear = progress.*fields.combo = INT16_MAX;
        }
        Put(id, Shelf<MusicGoalStatusData>{"goals"}, song.code, progress);
        const auto reply = Ask(MusicGoalStatusCommand::getMusicGoalRewards, song.code);
        EXPECT_EQ(reply.code, OK);
        // Three difficulties with twelve goals each, so 36 rewards per song.
        EXPECT_EQ(reply.result.reward.size(), 3 * 12) << "song " << song.code;
    }
}

TEST_F(MusicTest, UnlocksSongsByClearingThePreviousOneOrPaying) {
    std::vector<const MusicData*> songs;
    for (auto& song : content.Rows(songSheet)) songs.push_back(&song);
    // The order in which songs unlock is given by `index`, which needn't be the order of the
    // table.
    std::ranges::sort(songs, {}, &MusicData::index);
    const auto lockedSong = std::ranges::find_if(songs, [](auto* song) { return song->isLocked; });
    // There must be a locked song with another one before it, or `lockedSong[-1]` below would
    // reach outside the list.
    ASSERT_TRUE(lockedSong != songs.begin() && lockedSong != songs.end());
    const int16_t song = (*lockedSong)->code, previousSong = lockedSong[-1]->code;

    EXPECT_EQ(Start(song, EASY), EXCEPT);
    EXPECT_EQ(Start(previousSong, HARD), OK);
    // Clearing the previous song on Easy opens this one on Easy, while Hard stays closed.
    Play(1000, EASY, previousSong);
    EXPECT_EQ(Start(song, EASY), OK);
    EXPECT_EQ(Start(song, HARD), EXCEPT) << "the previous song was only cleared on Easy";

    const int diamonds = Me().freeDiamond;
    EXPECT_EQ(Ask(GameCommand::unlockStage, song).code, OK);
    // The ticket is used before any diamonds are.
    EXPECT_EQ(Me().unlockTicket, 0);
    EXPECT_EQ(Me().freeDiamond, diamonds) << "paid with a ticket";
    EXPECT_EQ(Start(song, HARD), OK);
    // A song that is already unlocked can't be bought again, and neither can the first song.
    EXPECT_EQ(Ask(GameCommand::unlockStage, song).code, NOT_AVAILABLE_PRODUCT);
    EXPECT_EQ(Ask(GameCommand::unlockStage, songs[0]->code).code, NOT_AVAILABLE_PRODUCT);

    const int64_t id = SignInNewPlayer();
    network::Player player = Me();
    // Without a ticket, the price is 20 diamonds. 39 pays for one song and leaves 19, one too few
    // for another.
    player.unlockTicket = 0, player.freeDiamond = 39;
    Put(id, players, 0, player);
    EXPECT_EQ(Ask(GameCommand::unlockStage, song).code, OK);
    EXPECT_EQ(Me().freeDiamond, 19);
    // An empty record locks the song again. Otherwise, the next attempt would fail because the
    // song is already open, and the price wouldn't be checked.
    Put(id, songRecords, song, network::Record{.musicID = song});
    EXPECT_EQ(Ask(GameCommand::unlockStage, song).code, NOT_ENOUGH_DIAMOND);
}

TEST_F(MusicTest, ChecksConditionsAndPricesOfLiveVideos) {
    const auto isListed = [&](const LiveVideoData& video) {
        return std::ranges::count(Ask(VideoWatchCommand::videoList, video.musicID).result, video.code);
    };
    std::set<int16_t> songsWithVideo;
    for (const LiveVideoData& video : content.Rows(Sheet<LiveVideoData>{"livevideodata"})) {
        const int16_t songCode = video.musicID;
        songsWithVideo.insert(songCode);
        // Videos with a condition must be hidden until the player has a result for the song. One
        // star on all three difficulties has to be enough for any of them.
        if (video.conditionType) {
            EXPECT_FALSE(isListed(video));
            network::Record record{.musicID = songCode};
            record.easyScoreGrade = record.normalScoreGrade = record.hardScoreGrade = ScoreGrade::ONE_STAR;
            Put(Me().objectId, songRecords, songCode, record);
        }
        EXPECT_TRUE(isListed(video));
        const int price = int(content.Find(songSheet, songCode)->price);
        network::Player player = Me();
        // Exactly the price, so a successful start leaves nothing.
        player.videoWatchItem = price;
        Put(player.objectId, players, 0, player);
        EXPECT_EQ(Ask(VideoWatchCommand::videoStart, songCode).code, OK);
        EXPECT_EQ(Me().videoWatchItem, 0);
        // A free video can be started again, so the second attempt is refused only if there is a
        // price.
        if (price) EXPECT_EQ(Ask(VideoWatchCommand::videoStart, songCode).code, EXCEPT);
    }
    // Songs without a video must be refused too.
    for (const MusicData& song : content.Rows(songSheet))
        if (!songsWithVideo.contains(song.code)) EXPECT_EQ(Ask(VideoWatchCommand::videoStart, song.code).code, EXCEPT);
}

TEST_F(MusicTest, ReturnsTheBestResultsForNameCards) {
    // Reads the raw JSON, where the position in the array is the statistic's type. The user can be
    // somebody other than the one who is signed in.
    const auto getStatistic = [&](int64_t user, StatisticsType type) {
        return Ask(MyRoomCommand::getStatistics, user).json->at(size_t(type));
    };
    // The plays run from left to right. The last one has by far the highest score but isn't
    // cleared, so 9000 on song 2 remains the best.
    Play(5000, NORMAL, 2), Play(9000, EASY, 2, 1, 60), Play(700, EASY, 1, 0, 80), Play(99'000, EASY, 1, 200);
    const int64_t id = Me().objectId;
    SignInNewPlayer();
    const auto bestScore = getStatistic(id, StatisticsType::BestScore);
    EXPECT_EQ(bestScore.at("count"), 9000);
    EXPECT_EQ(bestScore.at("target"), 2);
    EXPECT_EQ(bestScore.at("updatedAt"), now);
    EXPECT_EQ(getStatistic(id, StatisticsType::HighestComboCount).at("count"), 100);
    // The failed attempt counts as a play as well.
    EXPECT_EQ(getStatistic(id, StatisticsType::AccruePlayCount).at("count"), 4);
    // The plays without a miss count, even the one with a combo of 80.
    EXPECT_EQ(getStatistic(id, StatisticsType::AccrueFullCombo).at("count"), 2);
    EXPECT_EQ(getStatistic(id, StatisticsType::AccrueOneMiss).at("count"), 1);

    // Writes a card straight into the player's inventory, with an ID derived from its code.
    const auto giveCard = [&](int16_t code, int level, int score) {
        Put(id, cards, 5'000'000 + code, CardEntity{5'000'000 + code, code, CardGrade::A, level, 100, score});
    };
    const auto bestCard = [&] { return getStatistic(id, StatisticsType::HighestCardLevel).at("target").at("cardID"); };
    giveCard(7, 1, 5000), giveCard(8, 1, 4000);
    EXPECT_EQ(bestCard(), 7) << "the higher score decides at equal levels";
    // A higher level wins even with a much lower score: 300 against 5000.
    giveCard(9, 2, 300);
    EXPECT_EQ(bestCard(), 9);

    // Neither player has a score on this song at Normal, so the first place belongs to a simulated
    // player. Name cards must work for them too, and their best card must be the one shown in the
    // ranking.
    const UserEntity neighbour = TopHundred().at(0);
    EXPECT_GT(getStatistic(neighbour.objectId, StatisticsType::BestScore).at("count"), 10'000);
    EXPECT_EQ(getStatistic(neighbour.objectId, StatisticsType::HighestCardLevel).at("target").at("cardID"),
              neighbour.favoriteCard->card);
}

}
