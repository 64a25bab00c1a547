#pragma once
#include "app/register.h"
#include "app/servers.h"
#include "app/startup.h"
#include "basic/locale_control.h"
#include "basic/tunables/tutorial_help.h"
#include "foundation/folders.h"
#include "foundation/preferences.h"
#include "host/services/offerwall.h"
#include "host/web/web_request.h"
#include "native/platform_clock.h"
#include "native/sound/output.h"
#include "network/client.h"
#include "network/network_control.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup.h"
#include "shell/system_control.h"
#include "state/account/login_control.h"
#include "support/log_listener.h"
#include "support/own_port.h"
#include "support/patience.h"
#include "support/player.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <regex>

namespace velmorine {

struct NoPartners : host::Offerwall {  // an offerwall without the bonus popup, which could cover the screen
    bool HasContent(const std::string&) override { return false; }
};

// Runs a newly installed game with its own server and a simulated clock. On the server, each test starts on the same
// Sunday, because the date determines which events are running.
struct GameTest : testing::Test {
    GameTest() {
        [[maybe_unused]] static const bool registered = (RegisterGame(), true);
        std::filesystem::remove_all(Folders::persistent), std::filesystem::remove_all(Folders::cache);
        Preferences::Load();
        // Skips the steps of the first start, which have their own tests.
        LocaleControl::SetLanguageBuiltInType(Language::English);
        LoginControl::IsFinishedTutorialSkip = true, LoginControl::TermsAndPolicyVersion = 1000;
        Servers::clock = [start = sunday - host::Clock::MillisecondsSinceBoot()] {
            return start + host::Clock::MillisecondsSinceBoot();
        };
        static const OwnPort port;  // stays reserved even while the server is stopped
        Servers::port = port.number;
        servers.emplace();
        host::Service<host::Offerwall>() = std::make_unique<NoPartners>();
        host::Clock::UseManualTime();
        host::Web::maxWait = timeoutSeconds;
        Output::testSink = [](std::span<const Frame>) {};
        PlatformClock::now = [] { return host::Clock::realTime; };
        Startup::StartSceneType = SCENE_TYPE::Splash;
        TutorialHelpTunables::isShown = false;
    }
    ~GameTest() override {
        SystemControl::Close();
        Restart::Complete();  // ends a restart that is still in progress
        host::Web::maxWait = 0;
        Servers::clock = nullptr;
        Output::testSink = nullptr;
        PlatformClock::now = realClock;
        host::Clock::monotonicTime = host::Clock::MillisecondsSinceBoot,
        host::Clock::wallTime = host::Clock::MillisecondsSince1970;
    }

    void LoseServer() {
        servers.reset();
        Client::endpoint = NetworkControl::ManifestAddress = "http://localhost:1/";
    }
    // Runs the game until `condition` returns true. Gives up after a minute of game time, but not before
    // `timeoutSeconds` of real time, which servers and web pages need.
    bool Until(std::function<bool()> condition) {
        const double end = host::Clock::realTime + 60, realEnd = realClock() + timeoutSeconds;
        while (!condition() && (host::Clock::realTime < end || realClock() < realEnd)) player.Run();
        return condition();
    }
    template <class T> T ValueOf(Answer<T> answer) {
        EXPECT_TRUE(Until([&] { return answer.await_ready(); })) << log.lines;
        return answer.await_resume();
    }
    bool IsVisible(const char* name) {
        const auto* object = player.scene.root.Find(name);
        return object && object->isActive();
    }
    bool Reaches(SCENE_TYPE scene) {
        return Until([=] { return SceneControl::IsCurrentScene(scene) && SceneControl::SceneInstance(); });
    }
    bool ReachesTitle() {
        return Reaches(SCENE_TYPE::Title) && Until([this] { return IsVisible("loadBase") || IsVisible("mainBase"); });
    }
    void GoBack() {  // waits until the screen accepts the back key, then presses it
        EXPECT_TRUE(Until([] { return !Fade::IsActive() && !LoadingIndicator::IsActive(); }));
        player.Run(0.5);
        player.PressKey(host::Key::Escape);
    }
    bool GoesBackTo(SCENE_TYPE scene) {
        GoBack();
        return Reaches(scene);
    }
    // Returns the log without messages about sign-ins and from some stubs of external services.
    std::string LoggedErrors() const {
        static const std::regex harmlessMessages(
            "(offerwall|attribution|statistics|crash reports|push messages): .*\n|player .* signed in\n");
        return std::regex_replace(log.lines, harmlessMessages, "");
    }

    static constexpr int64_t sunday = 1'768'128'000'000;  // 11 January 2026; several events are running
    LogListener log;
    decltype(PlatformClock::now) realClock = PlatformClock::now;
    std::optional<Servers> servers;
    Player player;
};

}
