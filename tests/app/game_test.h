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

struct NoPartners : host::Offerwall {  // whose bonus would stand before what a test looks for
    bool HasContent(const std::string&) override { return false; }
};

// The whole game, just installed, with a server of its own, on a clock that moves by hand. For the server, each test
// begins on the same Sunday: what is on there changes with the day.
struct GameTest : testing::Test {
    GameTest() {
        [[maybe_unused]] static const bool registered = (RegisterGame(), true);
        std::filesystem::remove_all(Folders::persistent), std::filesystem::remove_all(Folders::cache);
        Preferences::Load();
        // Somebody who has been here before. The first start has tests of its own.
        LocaleControl::SetLanguageBuiltInType(Language::English);
        LoginControl::IsFinishedTutorialSkip = true, LoginControl::TermsAndPolicyVersion = 1000;
        Servers::clock = [start = sunday - host::Clock::SinceBoot()] { return start + host::Clock::SinceBoot(); };
        static const OwnPort port;  // where nobody else answers once the server is lost
        Servers::port = port.number;
        servers.emplace();
        host::Service<host::Offerwall>() = std::make_unique<NoPartners>();
        host::Clock::MoveByHand();
        host::Web::patience = longEnough;
        Output::byHand = [](std::span<const Frame>) {};
        PlatformClock::now = [] { return host::Clock::real; };
        Startup::StartSceneType = SCENE_TYPE::Splash;
        TutorialHelpTunables::isShown = false;
    }
    ~GameTest() override {
        SystemControl::Close();
        Restart::Complete();  // one that the test has not waited for
        host::Web::patience = 0;
        Servers::clock = nullptr;
        Output::byHand = nullptr;
        PlatformClock::now = realClock;
        host::Clock::monotonic = host::Clock::SinceBoot, host::Clock::wall = host::Clock::Since1970;
    }

    void LoseServer() {
        servers.reset();
        Client::endpoint = NetworkControl::ManifestAddress = "http://localhost:1/";
    }
    // For a minute of the game, in which the machine may do other things; and long enough for servers and pages of the
    // web, which live in our time.
    bool Until(std::function<bool()> isSo) {
        const double end = host::Clock::real + 60, realEnd = realClock() + longEnough;
        while (!isSo() && (host::Clock::real < end || realClock() < realEnd)) player.Run();
        return isSo();
    }
    template <class T> T ValueOf(Answer<T> answer) {
        EXPECT_TRUE(Until([&] { return answer.await_ready(); })) << log.lines;
        return answer.await_resume();
    }
    bool IsSeen(const char* name) {
        const auto* found = player.scene.root.Find(name);
        return found && found->active();
    }
    bool Reaches(SCENE_TYPE scene) {
        return Until([=] { return SceneControl::IsCurrentScene(scene) && SceneControl::SceneInstance(); });
    }
    bool ReachesTitle() {
        return Reaches(SCENE_TYPE::Title) && Until([this] { return IsSeen("loadBase") || IsSeen("mainBase"); });
    }
    void GoBack() {  // by its key, which is heard once the screen is no longer dark and no answer is awaited
        EXPECT_TRUE(Until([] { return !Fade::IsActive() && !LoadingIndicator::IsActive(); }));
        player.Run(0.5);
        player.Stroke(host::Key::Escape);
    }
    bool GoesBackTo(SCENE_TYPE scene) {
        GoBack();
        return Reaches(scene);
    }
    // Without what the stand-ins of other companies' services tell, and who is in.
    std::string Complaints() const {
        static const std::regex notes(
            "(offerwall|attribution|statistics|crash reports|push messages): .*\n|player .* signed in\n");
        return std::regex_replace(log.lines, notes, "");
    }

    static constexpr int64_t sunday = 1'768'128'000'000;  // all events are on
    LogListener log;
    decltype(PlatformClock::now) realClock = PlatformClock::now;
    std::optional<Servers> servers;
    Player player;
};

}
