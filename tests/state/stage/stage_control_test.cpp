/*
 * Follows a song from its start through continuing to its result, and checks what is sent to the
 * server, what the player pays, and which record remains. Starting a song sets Client::sessionId,
 * which the result request sends back; StoreResults has to run before StageComplete, as it
 * prepares the results to send. Stars and best scores are kept in StageRecords. Selection, prices
 * and session are static values, so tests set them explicitly and the fixture resets some of them.
 */
#include "state/stage/stage_control.h"

#include "basic/fresh_device.h"
#include "basic/tunables/game.h"
#include "masterdata/player/user_control.h"
#include "network/game_server.h"
#include "play/loading/game_control.h"
#include "records/read_rows.h"
#include "state/music/songs.h"
#include "state/rewards/provide_control.h"
#include "state/stage/result_control.h"
#include "state/stage/stage_records.h"

#include <nlohmann/json.hpp>

namespace velmorine {

// The player has 12 headphones and has selected song 4 on NORMAL, which costs 5 headphones.
struct StageControlTest : GameServerTest {
    struct Device : FreshDevice {
        void TestBody() override {}
    } device;

    StageControlTest() {
        Device::Open(*ReadRows<MusicData>("a test", R"([{"code":4,"normalHeadphone":5,
            "threeStarMaxMiss":5,"twoStarMaxMiss":10,"oneStarMaxMiss":30}])"));
        MusicDataWrapper::Open();
        network::Player player;
        player.objectId = 8, player.freeHeadphone = 12, player.freeDiamond = 50, player.level = 1;
        UserControl::Open(player), ProvideControl::Open();
        GameControl::SelectedMusicCode = 4, GameControl::SelectedDifficult = Difficult::NORMAL;
        GameControl::isHeadphoneEventOpen = GameControl::IsCollectEvent = false;
    }
    ~StageControlTest() override {
        GameControl::CloseResults();
        ProvideControl::Close(), UserControl::Close(), MusicDataWrapper::Close();
        GameControl::isHeadphoneEventOpen = false;
        network::DisposeMap::DisposeAll();
    }
    // Returns the parameters of the first request as compact JSON. If nothing was sent, at(0)
    // throws and the test fails.
    std::string TakeRequestValues() { return wire::ReadRequest(TakeRequests().at(0).text)->paramz->dump(); }

    // Misses are counted at index 0 and all other notes at index 3, so 10 notes with 1 miss give
    // {1, 0, 0, 9}.
    static PlayState CreatePlayState(int notes, int misses) {
        PlayState play;
        play.PlayNoteCount = notes, play.JudgementCount = {misses, 0, 0, notes - misses};
        return play;
    }
};

TEST_F(StageControlTest, SpendsHeadphonesAfterServerAgrees) {
    const struct {
        bool isEvent, useHeadphone;
        int code;
        const char* values;
        int price;
    } cases[] = {
        {false, true, 1000, "[4,1,-1]", 5},
        {true, true, 1000, "[4,1,2]", 2},
        {false, false, 1000, "[4,1,-1]", 0},  // in the tutorial, songs cost no headphones
        {false, true, ResponseCode::NOT_ENOUGH_HEADPHONE, "[4,1,-1]", 0},
    };
    // The price during a headphone event. It replaces the song's own price of 5 and is sent as the
    // third value, which is otherwise -1.
    GameControl::headphoneCount = 2;
    // The cases share one balance, which goes from 12 to 7 and then to 5. The last case could
    // still pay 5, so it is the server's refusal alone that keeps the headphones.
    for (auto& testCase : cases) {
        GameControl::isHeadphoneEventOpen = testCase.isEvent;
        const int previousHeadphones = UserControl::Headphone();
        Answer(testCase.code, R"({"sessionID":77})");
        EXPECT_EQ(ValueOf(StageControl::StageStart(testCase.useHeadphone)), testCase.code);
        EXPECT_EQ(TakeRequestValues(), testCase.values);
        EXPECT_EQ(previousHeadphones - UserControl::Headphone(), testCase.price);
        // A refused start leaves the session at 0, even though the answer carries an id.
        EXPECT_EQ(Client::sessionId, testCase.code == 1000 ? 77 : 0);
    }
}

TEST_F(StageControlTest, SendsResultOnce) {
    Client::sessionId = 77;
    PlayState play = CreatePlayState(10, 1);
    // With 5 at index 1 and 3 excepted, the request reports 2, as the fourth value.
    play.JudgementCount[1] = 5, play.LongExceptCount = 3;  // three of the Goods aren't reported
    play.ComboCountMax = 9, play.SpecialNoteCount = {0, 2, 1, 0, 0}, play.CollectEventItemCount = 3;
    // Only rows with a count are sent, each as a pair of its index and 15 counts, so rows 3 and 7
    // appear. The lists are sent as strings inside the JSON array.
    play.oldPlayedNoteCount[0] = 9, play.playedNoteCount[3][0] = 8, play.playedNoteCount[7][1] = 1;
    ResultControl::StoreResults(play);
    Answer(1000, R"({"reward":[{"item":1,"quantity":30}],"marathonEvent":{"scorePoints":6}})");
    EXPECT_EQ(ValueOf(StageControl::StageComplete()), 1000);
    EXPECT_EQ(TakeRequestValues(),
              "[77,0,1,2,0,9,9,\"[0,2,1,0,0]\",0,0,\"[9,0,0,0,0,0,0,0,0,0,0,0,0,0,0]\","
              "\"[[3,[8,0,0,0,0,0,0,0,0,0,0,0,0,0,0]],[7,[0,1,0,0,0,0,0,0,0,0,0,0,0,0,0]]]\"]");
    EXPECT_EQ(GameControl::ResultsInstance()->MarathonEventParameters.scorePoints, 6);
    EXPECT_NE(ProvideControl::GetData("stageClearReward"), nullptr);
    // Discards any further requests, so that the check below sees only what the second call sends.
    TakeRequests();
    // The repeated call is answered locally with this code, and no request leaves the device.
    EXPECT_EQ(ValueOf(StageControl::StageComplete()), ResponseCode::ALREADY_PROCEEDED_TRANSACTION);
    EXPECT_EQ(TakeMethods(), "");
}

TEST_F(StageControlTest, ContinueIsPaidOnce) {
    GameTunables::continueDiamondCost = 20;
    Client::sessionId = 77;
    // The first attempt fails at the HTTP level, so it costs nothing. The second one succeeds and
    // takes 20 of the 50 diamonds.
    Answer([](auto&, auto& response) { response.status = 502; });
    EXPECT_EQ(ValueOf(StageControl::StageContinue()), ResponseCode::HTTP_ERROR);
    EXPECT_TRUE(shownErrors.empty()) << "the song shows this error itself";
    EXPECT_EQ(UserControl::Diamond(), 50);
    EXPECT_EQ(ValueOf(StageControl::StageContinue()), 1000);
    EXPECT_EQ(UserControl::Diamond(), 30);
    const auto requests = TakeRequests();
    EXPECT_EQ(requests.at(0).iv, requests.at(1).iv) << "the server uses this to recognise a repeated request";
    // The tunable is static and would otherwise keep this price for later tests.
    GameTunables::continueDiamondCost = 0;
}

TEST_F(StageControlTest, FewMissesEarnStars) {
    const struct {
        // The limits are percentages of all notes and include the limit itself: 5 misses in 100
        // still earn three stars, 6 earn two, and 11 earn one.
        int notes, misses, stars;
        // In the last case, rounding puts the misses just above the limit of 30%.
    } cases[] = {{100, 0, 3}, {100, 5, 3}, {100, 6, 2}, {100, 11, 1}, {100, 31, 0}, {10, 3, 0}};
    ResultControl::StoreResults(CreatePlayState(100, 31));
    EXPECT_FALSE(GameControl::ResultsInstance()->IsNewRecord) << "the first session, but its score isn't stored";
    for (auto& testCase : cases) {
        ResultControl::StoreResults(CreatePlayState(testCase.notes, testCase.misses));
        EXPECT_EQ(GameControl::ResultsInstance()->StarCount, testCase.stars)
            << testCase.misses << " of " << testCase.notes;
    }
    // One result before the loop and six in it make seven. The stars stay at the best result,
    // though later ones earned fewer.
    EXPECT_EQ(StageRecords::GetRecord(4)->count, 7);
    EXPECT_EQ(StageRecords::GetRecordStar(4, Difficult::NORMAL), 3);
}

TEST_F(StageControlTest, StoresBestScoreAndStars) {
    const struct {
        // A lower score can still raise the stars, as 400 with three stars does. An equal score is
        // no new record, and a result without stars changes neither value, even with 900 points.
        int score, stars;
        bool isNewRecord;
        int bestScore, grade;
    } plays[] = {{0, 0, true, 0, 0},  // a new best, because it is the first result
                 {500, 2, true, 500, 2},  {400, 3, false, 500, 3}, {500, 1, false, 500, 3},
                 {900, 0, false, 500, 3}, {501, 1, true, 501, 3}};
    int64_t updatedAt = 0;
    for (int count = 0; auto& play : plays) {
        // The grades start at 0 for one star, so three stars become grade 2. No stars means no
        // grade.
        const auto grade = play.stars ? std::optional(ScoreGrade(play.stars - 1)) : std::nullopt;
        EXPECT_EQ(StageRecords::SetRecord_ForClient(4, play.score, 1000, {}, {}, grade), play.isNewRecord) << count;
        const auto& record = *StageRecords::GetRecord(4);
        // Raises the counter here, so messages above this line number the plays from 0 and those
        // below from 1.
        EXPECT_EQ(record.count, ++count);
        EXPECT_EQ(record.hardHighscore, play.bestScore) << count;
        EXPECT_EQ(StageRecords::GetRecordStar(4, Difficult::HARD), play.grade) << count;
        // The time moves only with a new best score. Better stars alone leave it as it was.
        EXPECT_EQ(record.updatedAt > updatedAt, play.isNewRecord) << count;
        updatedAt = record.updatedAt;
    }
    EXPECT_EQ(StageRecords::GetRecordStar(4, Difficult::NORMAL), 0);

    using enum ScoreGrade;
    // The grade before the last belongs to NORMAL and the last to HARD. With both given, the score
    // counts for NORMAL, so the HARD score stays at 501 although 700 is higher.
    EXPECT_TRUE(StageRecords::SetRecord_ForClient(4, 700, 1000, {}, TWO_STAR, THREE_STAR));
    EXPECT_EQ(StageRecords::GetRecord(4)->normalHighscore, 700);
    EXPECT_EQ(StageRecords::GetRecord(4)->hardHighscore, 501);
    EXPECT_EQ(StageRecords::GetRecordStar(4, Difficult::NORMAL), 2);
}

}
