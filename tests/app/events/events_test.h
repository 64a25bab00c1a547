#pragma once
#include "app/game_test.h"
#include "foundation/time/time_extension.h"
#include "play/loading/game_control.h"
#include "screens/events/shared/reward_info_popup.h"
#include "screens/lobby/lobby_scene.h"
#include "shared_ui/name_card/name_card_popup.h"
#include "state/account/tutorial_control.h"
#include "state/stage/stage_control.h"

#include <atomic>

namespace velmorine {

// Runs the whole game with a server whose clock the test controls.
struct EventsTest : GameTest {
    explicit EventsTest(bool isShowcase = false, int64_t start = friday) : now(start) {
        host::Clock::UseManualTime(now);
        servers.reset();
        eventServer.emplace(server::Options{.assetsFolder = Folders::assets,
                                            .accountsFolder = Folders::persistent + "events",
                                            .port = Servers::port,
                                            .clock = [this] { return now.load(); },
                                            .createsDemoAccounts = isShowcase});
        setenv("VELMORINE_SERVER", eventServer->address().c_str(), 1),
            setenv("VELMORINE_KEY", eventServer->key().c_str(), 1);
        servers.emplace();
        LobbyScene::opensPopups = false;
        Startup::Load();
        EXPECT_TRUE(ReachesTitle());
        EXPECT_EQ(LoggedErrors(), "") << "even if some events aren't running";
        log.lines.clear();
    }
    ~EventsTest() override {
        unsetenv("VELMORINE_SERVER"), unsetenv("VELMORINE_KEY");
        LobbyScene::opensPopups = true;
    }

    template <class T> T* WaitForPopup() {
        T* popup = nullptr;
        Until([&] { return popup = dynamic_cast<T*>(Popup::Focused()); });
        player.Run(0.5);
        return popup;
    }
    bool Press(const char* name, double seconds = 0) {
        bool isPressed = false;
        Until([&] { return isPressed = isPressed || player.Press(name, seconds); });
        player.Run(0.5);
        return isPressed;
    }
    // Starting from an event's ranking, opens and closes the best player's name card and the reward list.
    template <class Ranking> void OpensBestPlayerAndRewards() {
        ASSERT_TRUE(Press("best"));
        ASSERT_TRUE(WaitForPopup<NameCardPopup>());
        ASSERT_TRUE(Press("btnClose"));
        ASSERT_TRUE(Press("rewards"));
        ASSERT_TRUE(WaitForPopup<RewardInfoPopup>());
        ASSERT_TRUE(Press("btnClose"));
        ASSERT_TRUE(WaitForPopup<Ranking>());
    }
    void SkipTutorial() {
        for (auto step : {TutorialStep::ProfileSetting, TutorialStep::AutoSync, TutorialStep::Reward})
            EXPECT_EQ(ValueOf(TutorialControl::TutorialStepComplete(step)), 1000);
    }
    void StartPlay(bool useHeadphone = false) {
        GameControl::SelectedMusicCode = 1, GameControl::SelectedDifficult = Difficult::NORMAL;
        ASSERT_EQ(ValueOf(StageControl::StageStart(useHeadphone)), 1000);
    }
    void Play(GameControl::Results results) {  // skips the song itself and opens the result screen
        StartPlay();
        GameControl::OpenResults() = std::move(results);
        SceneControl::OpenScene(SCENE_TYPE::Result);
        ASSERT_TRUE(Reaches(SCENE_TYPE::Result));
    }
    void RestartAfterDays(int days) {  // restarts the game and opens the lobby
        now += days * day;
        Restart::Open();
        ASSERT_TRUE(Until([] { return !SceneControl::IsCurrentScene(SCENE_TYPE::Title); }));
        ASSERT_TRUE(ReachesTitle());
        SceneControl::OpenScene(SCENE_TYPE::Lobby);
        ASSERT_TRUE(Reaches(SCENE_TYPE::Lobby)) << log.lines;
    }
    void AdvanceTo(DateTime time) {  // moves the clock forward without restarting the game
        host::Clock::realTime += std::chrono::duration<double>(time - TimeControl::RealTime()).count();
        now = TimeExtension::DateTimeToUnixTimeMs(time);
        player.Run(0.5);
    }
    // Closes popups until one of type T appears.
    template <class T> bool ReachesPopup() {
        return Until([&] {
            if (dynamic_cast<T*>(Popup::Focused())) return true;
            // The last three buttons reveal cards.
            for (const char* name : {"btnOk", "btnClose", "btnSkip", "btnTouch", "body"})
                if (player.Press(name)) break;
            return false;
        });
    }
    // Closes all popups until `isOver` returns true. Returns whether one of them was of type T.
    template <class T> bool SeesPopupUntil(std::function<bool()> isOver) {
        bool hasAppeared = false;
        EXPECT_TRUE(Until([&] {
            hasAppeared |= dynamic_cast<T*>(Popup::Focused()) != nullptr;
            if (!player.Press("btnOk")) player.Press("btnClose");
            return !Popup::Focused() && isOver();
        })) << log.lines;
        return hasAppeared;
    }

    static constexpr int64_t day = 24 * 3600 * 1000;
    static constexpr int64_t friday = 1'768'560'000'000;  // 16 January 2026; the player's rivals already have scores
    std::atomic<int64_t> now;
    std::optional<server::Server> eventServer;
};

}
