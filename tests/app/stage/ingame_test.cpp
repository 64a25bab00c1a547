/*
 * Plays real songs against the test server and checks how they end: lost, continued, retried,
 * interrupted or completed. The fixture finishes the tutorial first, and its helpers start a song,
 * lose it and compare the local player with the server's. Most tests steer the game through static
 * switches such as the life penalty, automatic play and the server's address, then press buttons
 * and wait for the scene or popup that should follow. What was changed must be put back, because
 * these switches outlive a test.
 */
#include "app/game_test.h"
#include "basic/tunables/game.h"
#include "masterdata/player/ask.h"
#include "network/command/game.h"
#include "play/loading/game_control.h"
#include "play/screen/ingame_view.h"
#include "screens/lobby/lobby_scene.h"
#include "state/account/login_control.h"
#include "state/music/songs.h"
#include "state/stage/direct_song_start.h"
#include "state/stage/stage_control.h"
#include "state/stage/stage_records.h"
#include "state/store/condition_offers.h"
#include "support/faulty_proxy.h"
#include "widgets/input/camera.h"

namespace velmorine {
namespace {

// A player who has finished the tutorial, so songs cost headphones and can be lost.
struct IngameTest : GameTest {
    static constexpr int16_t music = 1;

    // The tutorial steps are sent directly to the server, one after the other, and the player is
    // then read again so that the game knows about them. The log is cleared last, so that failure
    // messages show only what the test itself caused. Lobby popups are turned off because they
    // would take the focus from the popups that the tests wait for.
    IngameTest() {
        Startup::Load();
        EXPECT_TRUE(ReachesTitle());
        for (const int16_t step : {0, 1, 2}) ValueOf(Ask(GameCommand::tutorialStepComplete(step), [](auto&) {}));
        ValueOf(UserControl::UpdatePlayerInfo());
        log.lines.clear();
        LobbyScene::opensPopups = false;
    }
    // Runs even after a failed assertion, so a test that stops early can't pass its penalty or its
    // automatic play on to the next one.
    ~IngameTest() override {
        LobbyScene::opensPopups = true;
        GameTunables::LifeGaugeEasyPenalty = penalty;
        DirectSongStart::autoPlayError.reset(), DirectSongStart::startSec = 0;
    }
    // Values that the game calculates itself. They must match the server's.
    static constexpr int32_t network::Player::* calculatedFields[] = {
        &network::Player::exp, &network::Player::freeRhythmPoint, &network::Player::freeDiamond,
        &network::Player::freeHeadphone, &network::Player::qx47_sapphire};
    // Copies the local player before the update overwrites it, then compares each calculated
    // field. Call it only when no expected change is still on its way to the server, or the two
    // sides will differ.
    void ExpectServerAgrees() {
        const network::Player localPlayer = *UserControl::Me;
        EXPECT_TRUE(ValueOf(UserControl::UpdatePlayerInfo()));
        for (auto value : calculatedFields) EXPECT_EQ(localPlayer.*value, (*UserControl::Me).*value);
    }

    void Play() {
        DirectSongStart::Start(music, Difficult::EASY);
        ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame)) << log.lines;
    }
    // The penalty stays raised after this returns, so a test that wants to play on has to restore
    // it first.
    void Lose() {  // the first missed note ends the song
        GameTunables::LifeGaugeEasyPenalty = 1e6;
        Play();
        ASSERT_TRUE(IsLost());
    }
    // Waits for the game-over popup and tries its button at once, which must fail. The 0.9 seconds
    // that follow let the popup become usable, so callers can press its buttons right after this
    // returns.
    bool IsLost() {
        const bool isLost = Until([this] { return IsVisible("PopupGameOver"); });
        EXPECT_FALSE(player.Press("OnClickStageContinue")) << "a tap meant for a note must not press it";
        player.Run(0.9);
        return isLost;
    }
    // Initialized while the fixture is built, before a test can change the tunable, so it holds
    // the normal value.
    const float penalty = GameTunables::LifeGaugeEasyPenalty;
};

}

TEST_F(IngameTest, LostSongContinuesForDiamonds) {
    Lose();
    player.SaveScreenshot("game_over");
    const int diamonds = UserControl::FreeDiamond(), price = GameTunables::continueDiamondCost;
    ASSERT_GT(price, 0);
    // The song ended at its first missed note, yet the number must cover all notes of the pattern
    // and not just those played so far.
    EXPECT_EQ(IngameView::Instance()->Session().State().PlayNoteCount,
              MusicDataWrapper::GetData(music)->data.easyPatternCount)
        << "the server calculates stars from this number";

    // One diamond too few is the closest case that must be refused. Only the local value changes,
    // so it is put back below before the real purchase.
    UserControl::FreeDiamond.Set(price - 1);
    EXPECT_TRUE(player.Press("OnClickStageContinue"));
    player.Run(0.7);
    player.SaveScreenshot("game_over_no_diamonds");
    EXPECT_FALSE(player.Press("OnClickRetry")) << "the popup covers the song's own buttons";
    EXPECT_TRUE(player.Press("btnOk"));
    player.Run(0.7);
    UserControl::FreeDiamond.Set(diamonds);

    // Nothing is expected to listen on port 1, so the request fails while the test server itself
    // keeps running. The old address is kept for the next attempt.
    const std::string endpoint = std::exchange(Client::endpoint, "http://localhost:1/api");
    EXPECT_TRUE(player.Press("OnClickStageContinue"));
    ASSERT_TRUE(Until([this] { return IsVisible("gameOverErrorMessage"); }));
    player.Run(0.1);
    player.SaveScreenshot("game_over_no_server");
    // A purchase that never reached the server must not cost anything locally.
    EXPECT_EQ(UserControl::FreeDiamond(), diamonds);

    Client::endpoint = endpoint;
    EXPECT_TRUE(player.Press("OnClickStageContinue"));
    ASSERT_TRUE(Until([this] { return !IsVisible("PopupGameOver"); }));
    // With the raised penalty, the next missed note would end the continued song again.
    GameTunables::LifeGaugeEasyPenalty = penalty;
    player.Run(4);
    EXPECT_EQ(IngameView::Instance()->State(), IngameView::STATE::Running);
    EXPECT_FALSE(IngameView::Instance()->Session().State().IsGameOver);
    EXPECT_EQ(UserControl::FreeDiamond(), diamonds - price);
    ExpectServerAgrees();
}

TEST_F(IngameTest, FailedContinueUpdatesDiamonds) {
    FaultyProxy proxy;
    // The server carries out the purchase, but its answer gets lost. The game sees an error
    // although the diamonds are gone, and has to learn the new number later.
    proxy.SetFault([](const std::string& method) {
        return method == "stageContinue" ? FaultyProxy::Fault::ResponseLost : FaultyProxy::Fault::None;
    });
    Lose();
    const int diamonds = UserControl::Diamond();
    EXPECT_TRUE(player.Press("OnClickStageContinue"));
    ASSERT_TRUE(Until([this] { return IsVisible("gameOverErrorMessage"); }));
    player.Run(0.1);
    EXPECT_TRUE(player.Press("OnClickSelectMusic"));
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    // The corrected number arrives some time after the scene has opened, so the test waits for it
    // instead of comparing at once.
    EXPECT_TRUE(Until([=] { return UserControl::Diamond() == diamonds - GameTunables::continueDiamondCost; }));
}

TEST_F(IngameTest, RetryCostsHeadphones) {
    Lose();
    const int headphones = UserControl::FreeHeadphone();
    EXPECT_TRUE(player.Press("OnClickRetry"));
    // Waiting for the loading scene first makes sure that the song really starts anew. The old
    // song is in the Ingame scene too, so the second wait alone could succeed immediately.
    ASSERT_TRUE(Reaches(SCENE_TYPE::IngameLoading));
    ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame));
    EXPECT_LT(UserControl::FreeHeadphone(), headphones);
    ExpectServerAgrees();

    // The penalty is still raised, so the retried song is lost at its first missed note as well.
    ASSERT_TRUE(IsLost());
    UserControl::FreeHeadphone.Set(0);
    EXPECT_TRUE(player.Press("OnClickRetry"));
    ASSERT_TRUE(Until([] { return Popup::Focused(); }));
    player.Run(1);
    player.SaveScreenshot("no_headphones");
    EXPECT_FALSE(SceneControl::IsCurrentScene(SCENE_TYPE::Ingame));
    EXPECT_TRUE(player.Press("btnCancel"));
}

// If the game is killed after the server has confirmed the result, the player must keep all rewards.
TEST_F(IngameTest, ResultIsStoredBeforeScreenCloses) {
    // The game plays by itself without timing errors and starts at second 50, so there are hits to
    // count without any input and less of the song to wait for.
    DirectSongStart::autoPlayError = 0.f, DirectSongStart::startSec = 50;
    Play();
    const network::Player previousPlayer = *UserControl::Me;
    const auto* results = GameControl::ResultsInstance();
    ASSERT_TRUE(Until([&] { return results->TotalScore > 0; }));
    EXPECT_TRUE(results->IsNewRecord);
    EXPECT_GT(results->SPerfectCount, 0);
    EXPECT_EQ(StageRecords::GetRecord(music)->easyHighscore, results->TotalScore);

    // The values are copied now because the results belong to the running song, and the same
    // request is needed again after the restart.
    const auto sendResult = [session = results->sessionId, score = results->TotalScore,
                             hits = int16_t(results->SPerfectCount)] {
        return Ask(GameCommand::stageComplete(session, score, 0, 0, 0, hits, hits, {}, 0, 0, {}, "[]"), [](auto&) {});
    };
    // The server has answered, but the clear effect is still on the screen. This is the moment at
    // which a kill could lose the rewards.
    ASSERT_TRUE(Until([&] { return StageControl::pendingCompletion->await_ready(); }));
    EXPECT_TRUE(IsVisible("clearEffect") && SceneControl::IsCurrentScene(SCENE_TYPE::Ingame));
    // Reading the preferences again before the restart imitates a new process, which knows only
    // what was stored.
    Preferences::Load(), Restart::Open();
    player.Run(0.5);
    ASSERT_TRUE(ReachesTitle());
    EXPECT_GT(UserControl::AccrueExp(), previousPlayer.exp);
    ExpectServerAgrees();
    const int exp = UserControl::AccrueExp();
    // Sending the same session a second time must be refused. The checks below make sure that it
    // adds neither experience nor another play: the count stays 1.
    EXPECT_EQ(ValueOf(sendResult()), ResponseCode::ALREADY_PROCEEDED_TRANSACTION);
    ExpectServerAgrees();
    EXPECT_EQ(UserControl::AccrueExp(), exp);
    EXPECT_EQ(ValueOf(StageRecords::GetStageStatus()), ResponseCode::OK);
    EXPECT_EQ(StageRecords::GetRecord(music)->count, 1);
    constexpr int16_t encoreSet = 4;
    EXPECT_EQ(ConditionStoreDataWrapper::GetData(encoreSet)->ActionCount(), 1);
}

// The connection fails at the end of the song. The game asks whether to retry, and nothing may cover that popup.
TEST_F(IngameTest, ResultIsSentWhenServerIsBack) {
    DirectSongStart::autoPlayError = 0.f, DirectSongStart::startSec = 125;
    Play();
    // The address changes only after the song has begun, because starting it needs the server.
    const std::string endpoint = std::exchange(Client::endpoint, "http://localhost:1/api");
    ASSERT_TRUE(Until([] { return Popup::Focused(); }));
    ASSERT_TRUE(Reaches(SCENE_TYPE::Result));
    player.Run(1);
    player.SaveScreenshot("result_untold");
    Client::endpoint = endpoint;
    EXPECT_TRUE(player.Press("btnOk"));  // retries sending the result
    ASSERT_TRUE(Until([this] { return IsVisible("clearedAni"); }));
    EXPECT_EQ(ValueOf(StageRecords::GetStageStatus()), ResponseCode::OK);
    EXPECT_EQ(StageRecords::GetRecord(music)->count, 1);
}

TEST_F(IngameTest, ResultScreenWaitsForServer) {
    // Starts a song on the server, fills in results without playing, and opens the result screen
    // while the server can't be reached. The address is restored once the popup is there, so the
    // button that the caller presses next decides whether the result is sent.
    const auto finishSong = [this] {
        GameControl::SelectedMusicCode = music, GameControl::SelectedDifficult = Difficult::EASY;
        EXPECT_EQ(ValueOf(StageControl::StageStart(true)), ResponseCode::OK);
        GameControl::OpenResults() = {.SPerfectCount = 100, .TotalScore = 5000, .StarCount = 3};
        const std::string endpoint = std::exchange(Client::endpoint, "http://localhost:1/api");
        SceneControl::OpenScene(SCENE_TYPE::Result);
        EXPECT_TRUE(Until([] { return Popup::Focused(); }));
        player.Run(0.7);
        Client::endpoint = endpoint;
    };
    const int exp = UserControl::AccrueExp();
    finishSong();
    player.SaveScreenshot("result_no_server");
    EXPECT_TRUE(player.Press("btnOk"));  // retries sending the result
    ASSERT_TRUE(Until([this] { return IsVisible("clearedAni"); }));
    ASSERT_TRUE(Until([] { return Popup::Focused(); }));
    Restart::Open();  // simulates a kill while the rewards are shown
    player.Run(0.5);
    ASSERT_TRUE(ReachesTitle());
    const int newExp = UserControl::AccrueExp();
    // The rewards were cut off by the restart, but the server had already counted them.
    EXPECT_GT(newExp, exp);

    finishSong();
    // Cancel gives the result up and restarts the game, even though the server could be reached
    // again by now.
    EXPECT_TRUE(player.Press("btnCancel"));
    ASSERT_TRUE(Until([] { return Restart::IsRestarting; }));
    ASSERT_TRUE(ReachesTitle());
    EXPECT_EQ(UserControl::AccrueExp(), newExp) << "the server never received this result";
    ExpectServerAgrees();
}

TEST_F(IngameTest, OpensNextScreenAfterEachEnd) {
    using EVENT = IngameView::EVENT;
    using MODE = PLAYMODE_TYPE;
    const struct {
        const char* name;
        MODE mode;
        EVENT event;
        bool isCalibrated;  // whether the timing was calibrated before this song
        SCENE_TYPE next;
    } endings[] = {
        {"to the lobby", MODE::Game, EVENT::Leave, true, SCENE_TYPE::Lobby},
        {"a live video", MODE::MoviePlayer, EVENT::Clear, true, SCENE_TYPE::SelectMusic},
        {"the first calibration", MODE::AutoSync, EVENT::DeprecatedInterface_ClearTutorial, false, SCENE_TYPE::Title},
        {"a later calibration", MODE::AutoSync, EVENT::DeprecatedInterface_ClearTutorial, true, SCENE_TYPE::Lobby},
    };
    for (auto& ending : endings) {
        SCOPED_TRACE(ending.name);
        Preferences::SetInt("kjhgfiuytr", ending.isCalibrated);
        Play();
        // Each song starts as a normal game. Its mode is changed just before the event, because
        // the ending depends on both.
        GameControl::PlayMode = ending.mode;
        IngameView& view = *IngameView::Instance();
        // If Retry were handled as well, the song would load again instead of leading to the
        // expected scene.
        view.DoEvent(ending.event), view.DoEvent(EVENT::Retry);  // the second event must be ignored
        EXPECT_TRUE(Reaches(ending.next)) << int(SceneControl::CurrentSceneId());
        EXPECT_EQ(LoginControl::IsFinishedTutorialSkip, true);
        player.Run(0.5);
    }
    GameControl::PlayMode = PLAYMODE_TYPE::Game;
}

// The headphones spent on an interrupted song aren't refunded, and starting it again costs headphones once more.
TEST_F(IngameTest, InterruptedSongCanBeStartedAgain) {
    Play();
    // Read after the song has started, so its price is already paid. The restart must leave this
    // number alone, and the next start must lower it.
    const int headphones = UserControl::FreeHeadphone();
    Restart::Open();
    player.Run(0.5);
    ASSERT_TRUE(ReachesTitle());
    EXPECT_EQ(UserControl::FreeHeadphone(), headphones);
    // A song changes how touches are handled. Leaving it by a restart must bring back popups,
    // touch processing and single touch.
    EXPECT_TRUE(Popup::IsLayerActive() && UICamera::EnableProcessTouch && !host::Device::multiTouch);
    Play();
    EXPECT_LT(UserControl::FreeHeadphone(), headphones);
}

}
