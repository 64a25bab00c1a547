/*
 * Enters the lobby through the scene control and checks what the player meets there: touch
 * responses, the offer to reconnect, the greetings and the web news. For the greetings, fake
 * presenters are registered in the factory under the real types and steered through static fields.
 * A pending announcement URL serves as the end marker, because the lobby consumes it after the
 * greetings. Static state and registrations outlive a test, so the tests put them back when they
 * finish.
 */
#include "app/game_test.h"
#include "native/sound/bgm_player.h"
#include "native/sound/sound_fx.h"
#include "screens/lobby/lobby_scene.h"
#include "screens/register.h"
#include "shared_ui/background_image.h"
#include "shared_ui/links/uri_execute_control.h"
#include "shell/overlay/loading_indicator.h"
#include "state/lobby/notice_control.h"
#include "state/stage/direct_song_start.h"
#include "support/fake_web_view.h"

namespace velmorine {
namespace {

using Presenter = PresenterFactory::Type;

// Controls the fake presenters below, which replace the ones that greet players in the lobby. Also records which
// presenters were opened.
struct FakePresenters {
    // `Refuses` closes the presenter with a negative result, `NeverEnds` leaves it open without
    // closing, and `Throws` leaves its routine through an exception.
    enum Behaviour { Succeeds, Refuses, NeverEnds, Throws };
    static inline Behaviour behaviour = Succeeds;
    static inline Presenter target{};  // the presenter to which `behaviour` applies; the others succeed
    static inline std::string openedTypes;
};
// The type is a template parameter, so every registered type gets a class of its own that knows
// which presenter it replaces. It records its number before it misbehaves, so a failing presenter
// also appears in `openedTypes`.
template <Presenter type> struct FakePresenter : IPresenter {
    host::Routine Run() override {
        FakePresenters::openedTypes += std::to_string(int(type)) + " ";
        const auto behaviour = FakePresenters::target == type ? FakePresenters::behaviour : FakePresenters::Succeeds;
        if (behaviour == FakePresenters::Throws) throw std::runtime_error("a greeting fails");
        // The condition stays false, so the routine remains suspended here and `Close` is not
        // reached.
        if (behaviour == FakePresenters::NeverEnds) co_await host::Until([] { return false; });
        Close(behaviour == FakePresenters::Succeeds);
    }
};
// Registers a fake for each given type and returns the types in the order in which they were
// written. The fakes stay in the factory until `RegisterScreens` runs.
template <Presenter... types> std::vector<Presenter> ReplacePresenters() {
    (PresenterFactory::Register<FakePresenter<types>>(types), ...);
    return {types...};
}

struct LobbyTest : GameTest {
    LobbyTest() {
        Startup::Load();
        EXPECT_TRUE(ReachesTitle());
    }
    // Some tests switch this static flag off, which would otherwise affect the tests that run
    // after them.
    ~LobbyTest() override { LobbyScene::opensPopups = true; }
    // Waits until the old scene is gone before it looks for the lobby. Without the first wait,
    // entering the lobby from the lobby could succeed at once with the old scene.
    bool Enters() {
        SceneControl::OpenScene(SCENE_TYPE::Lobby);
        return Until([] { return !SceneControl::SceneInstance(); }) && Reaches(SCENE_TYPE::Lobby);
    }
};

}

TEST_F(LobbyTest, RespondsToTouchesAndOpensScreens) {
    LobbyScene::opensPopups = false;
    ASSERT_TRUE(Enters()) << log.lines;
    player.Run(1);
    player.SaveScreenshot("lobby");
    auto& member = *player.scene.root.Find("memberRawImage")->Get<host::RawImage>();
    const auto previousTexture = member.texture;
    ASSERT_TRUE(previousTexture);
    EXPECT_TRUE(player.Press("backGroundTouchArea"));
    player.Run(0.2);
    // The touch area's button is unusable while the member speaks, so its state tells when the
    // answer begins and ends.
    const auto isSpeaking = [&] {
        return !BackgroundImage::Instance()->object().Find("backGroundTouchArea")->Get<host::Button>()->usable;
    };
    EXPECT_TRUE(isSpeaking());
    // The music is turned down during the voice and must be back at its full volume afterwards.
    EXPECT_LT(MinaAudio::GetVolume(BgmPlayer::GetAt(0)->Handle()), SoundFx::BGM_VOLUME);
    EXPECT_TRUE(Until([&] { return !isSpeaking(); }));
    EXPECT_FLOAT_EQ(MinaAudio::GetVolume(BgmPlayer::GetAt(0)->Handle()), SoundFx::BGM_VOLUME);
    EXPECT_TRUE(member.texture && member.texture != previousTexture);
    player.SaveScreenshot("lobby_answer");

    // Escape must close just the opened panel. If the key also reached the lobby itself, the exit
    // popup would open, which the count below would reveal.
    for (auto [button, openedObject] : {std::pair("OnSelect", "expand"), std::pair("OnInfo", "detailBase")}) {
        EXPECT_TRUE(player.Press(button));
        EXPECT_TRUE(IsVisible(openedObject));
        player.SaveScreenshot(std::string("lobby_") + openedObject);
        player.PressKey(host::Key::Escape);
        EXPECT_FALSE(IsVisible(openedObject));
    }
    player.Run(0.5);
    EXPECT_EQ(Popup::OpenCount(), 0) << "the exit popup must not open";

    EXPECT_TRUE(player.Press("OnReady"));
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    player.Run(0.5);
    EXPECT_FALSE(IsVisible("memberRawImage"));
    EXPECT_TRUE(GoesBackTo(SCENE_TYPE::Lobby));
}

TEST_F(LobbyTest, OffersToReconnectAfterOfflineSong) {
    LobbyScene::opensPopups = false;
    DirectSongStart::Start(1, Difficult::EASY);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame)) << log.lines;
    // Simulates a connection lost during the song. The lobby must then show one popup and hold
    // back the membership view until the player accepts.
    NetworkControl::CheckNetworkNotReachable = true;
    ASSERT_TRUE(Enters());
    player.Run(0.5);
    EXPECT_EQ(Popup::OpenCount(), 1);
    EXPECT_FALSE(IsVisible("membershipView"));
    player.SaveScreenshot("lobby_offline");
    EXPECT_TRUE(player.Press("btnOk"));
    EXPECT_TRUE(Until([this] { return IsVisible("membershipView"); }));
    EXPECT_FALSE(NetworkControl::CheckNetworkNotReachable);
}

TEST_F(LobbyTest, ShowsGreetingsInOrderEvenIfSomeFail) {
    using enum Presenter;
    // The order of these arguments is the order in which the lobby is expected to open the
    // presenters, since `order` is built from it.
    const auto presenters = ReplacePresenters<Tutorial, TutorialHelp, LeagueWeeklyReward, MarathonEventRankingResult,
                                              RankingEventReward, Attendance, EventAttendance, ComebackAttendance,
                                              MembershipCheck, Notice, ComebackUserStore, ConditionStore>();
    std::string order;
    for (Presenter presenter : presenters) order += std::to_string(int(presenter)) + " ";
    // There are 14 rounds: one refusal, one exception, and one hanging round for each of the 12
    // presenters.
    std::vector<std::pair<Presenter, FakePresenters::Behaviour>> faults{{Notice, FakePresenters::Refuses},
                                                                        {Attendance, FakePresenters::Throws}};
    for (Presenter presenter : presenters) faults.emplace_back(presenter, FakePresenters::NeverEnds);
    for (auto [target, behaviour] : faults) {
        SCOPED_TRACE(std::to_string(int(target)) + (behaviour == FakePresenters::NeverEnds ? " never ends" : " fails"));
        FakePresenters::target = target, FakePresenters::behaviour = behaviour, FakePresenters::openedTypes.clear();
        // The lobby empties this string once the greetings are over, so it must be filled again
        // before every round.
        URLSchemeReceiver::strAnnounceReceived = "qv://nowhere";
        ASSERT_TRUE(Enters());
        const auto isOver = [] { return URLSchemeReceiver::strAnnounceReceived.empty(); };
        player.Run(0.3);
        // The short run above lets the lobby reach the hanging presenter. Moving the clock by 31
        // seconds must then be enough for the lobby to give up on it and go on.
        if (behaviour == FakePresenters::NeverEnds) host::Clock::realTime += 31;
        if (behaviour == FakePresenters::Refuses) {  // the remaining presenters are skipped
            player.Run(1);
            EXPECT_FALSE(isOver());
            // What was opened must be a prefix of the expected order, so nothing before the
            // refusing presenter was left out, and it must stop there.
            EXPECT_TRUE(order.starts_with(FakePresenters::openedTypes) && FakePresenters::openedTypes.ends_with("16 "));
        } else {
            // Unlike a refusal, an exception or a timeout costs just the one presenter, so the
            // full order is still expected.
            EXPECT_TRUE(Until(isOver)) << FakePresenters::openedTypes;
            EXPECT_EQ(FakePresenters::openedTypes, order);
        }
        EXPECT_FALSE(LoadingIndicator::IsActive());
    }
    FakePresenters::behaviour = FakePresenters::Succeeds;
    URLSchemeReceiver::strAnnounceReceived.clear();
    RegisterScreens();  // restores the original presenters
}

TEST_F(LobbyTest, ShowsNewsFirstUntilHiddenForToday) {
    using enum Presenter;
    // `Notice` is missing from this list on purpose: the real one must run, as it opens the web
    // page.
    ReplacePresenters<Tutorial, TutorialHelp, LeagueWeeklyReward, MarathonEventRankingResult, RankingEventReward,
                      Attendance, EventAttendance, ComebackAttendance, MembershipCheck, ComebackUserStore,
                      ConditionStore>();
    FakePresenters::behaviour = FakePresenters::Succeeds;
    FakeWebView& webView = FakeWebView::Install();
    const auto isOver = [] { return URLSchemeReceiver::strAnnounceReceived.empty(); };
    const auto showsNews = [&] {  // opens the lobby; returns false if no web page appears
        URLSchemeReceiver::strAnnounceReceived = "qv://nowhere";
        EXPECT_TRUE(Enters());
        // Waits for either outcome. If the greetings end first, no page was opened and the result
        // is false, so a missing page doesn't have to run into a timeout.
        EXPECT_TRUE(Until([&] { return webView.isOpen || isOver(); })) << log.lines;
        return webView.isOpen;
    };
    ASSERT_TRUE(showsNews());
    EXPECT_TRUE(webView.page.isUnrequested);
    EXPECT_NE(webView.page.url.find("/pages/news.html?req="), std::string::npos);
    // This is longer than the 31 seconds after which a hanging presenter is abandoned in the test
    // above, so the time limit must not apply to open news.
    host::Clock::realTime += 60;
    player.Run(1);
    EXPECT_FALSE(isOver()) << "the player can read as long as they like";
    player.PressKey(host::Key::Escape);
    EXPECT_FALSE(webView.isOpen);
    EXPECT_TRUE(Until(isOver));

    ASSERT_TRUE(showsNews()) << "the news was closed, but not hidden for today";
    EXPECT_TRUE(player.Press("today"));
    EXPECT_TRUE(Until(isOver));
    EXPECT_FALSE(showsNews());
    // Moves the clock by 86,400 seconds, a whole day, after which the choice to hide the news must
    // have expired.
    host::Clock::realTime += 24 * 60 * 60;
    EXPECT_TRUE(showsNews()) << "the next day";
    webView.page.onFailed(webView.page.url);
    EXPECT_TRUE(Until(isOver)) << "a page that can't be loaded is skipped";
    webView.isInBrowser = true;
    EXPECT_FALSE(showsNews()) << "the browser must not open automatically";
    // Puts a plain web view back in place of the fake, so that later tests don't find it.
    host::Service<host::WebView>() = std::make_unique<host::WebView>();
    RegisterScreens();
}

}
