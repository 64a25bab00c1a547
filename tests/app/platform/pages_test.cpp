#include "app/game_test.h"
#include "app/page_view.h"
#include "screens/lobby/lobby_scene.h"
#include "shared_ui/view_control.h"
#include "shared_ui/web/webview_manager.h"
#include "state/lobby/message_control.h"
#include "support/patient_client.h"

#include <nlohmann/json.hpp>

namespace velmorine {

TEST_F(GameTest, NewsInBrowserOpensGameScreens) {
    host::Service<host::WebView>() = std::make_unique<BrowserView>();
    std::string opened;
    host::Device::onOpenUrl = [&](const std::string& url) { opened = url; };
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    ViewControl::OpenWebNotice();
    ASSERT_TRUE(Until([&] { return !opened.empty(); })) << log.lines;
    player.Run(0.5);
    player.SaveScreenshot("web_notice");

    // From here on, the test acts as the browser and its page.
    const auto split = [](const std::string& url) {
        return std::pair(url.substr(0, url.find('/', 8)), url.substr(url.find('/', 8)));
    };
    const auto [game, entry] = split(opened);
    const std::string url = PatientClient(game).Get(entry)->get_header_value("Location");
    const auto [server, page] = split(url);
    const size_t door = page.find("#game=");
    ASSERT_NE(door, page.npos) << url;
    EXPECT_EQ(PatientClient(server).Get(page.substr(0, door))->status, 200);
    const auto news = nlohmann::json::parse(PatientClient(server).Get("/news/en")->body);
    const std::string lead = news["news"][0]["commands"], commands = news["back"];
    EXPECT_EQ(WebviewManager::GetProtocol().ThatToStringArray(lead, WebviewProtocol::channel),
              (std::vector<std::string>{"wv://close", "qv://selectmusic"}));
    const std::string key = page.substr(page.find('/', door));
    const auto say = [&](const std::string& origin) {
        return PatientClient(game)
            .Post(key, {{"Origin", origin}}, httplib::append_query_params("", {{"qv_protocol_engine", commands}}),
                  "text/plain")
            ->status;
    };
    EXPECT_EQ(say(server), 204);
    EXPECT_TRUE(Until([] { return !WebviewManager::GetRoot()->IsShow(); })) << log.lines;
    EXPECT_EQ(say(server), 410) << "the page has been closed";

    for (const bool isClosedInBrowser : {false, true}) {
        bool isGone = false;
        ViewControl::OpenWebBrowser(server + "/pages/chances.html?in=en&tit=Chances", WebViewType::Basic, 0, true,
                                    [&] { isGone = true; });
        ASSERT_TRUE(Until([&] { return WebviewManager::GetRoot()->IsShow(); }));
        player.Run(0.5);
        player.SaveScreenshot("web_page");
        EXPECT_FALSE(isGone);
        if (isClosedInBrowser) {
            const std::string place = PatientClient(game).Get(split(opened).second)->get_header_value("Location");
            PatientClient(game).Post(place.substr(place.rfind('/')), {{"Origin", server}}, "bye", "text/plain");
            player.Run(2);
            EXPECT_FALSE(isGone) << "another page may still replace it";
            player.Run(2);
        } else {
            EXPECT_TRUE(player.Press("backToGame"));
        }
        EXPECT_TRUE(isGone);
    }
    host::Device::onOpenUrl = {};
    host::Service<host::WebView>() = std::make_unique<host::WebView>();
}

TEST_F(GameTest, NewsInGameOpensGameScreens) {
    if (!WebProgram::isInstalled()) GTEST_SKIP() << "the program that renders web pages isn't installed";
    host::Service<host::WebView>() = std::make_unique<PageView>();
    LobbyScene::opensPopups = false;
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    SceneControl::OpenScene(SCENE_TYPE::Lobby);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Lobby));
    ValueOf(MessageControl::GetUnreadWebNoticeMessage());
    EXPECT_GT(MessageControl::WebNoticeCount(), 0);

    player.Run(1);
    EXPECT_TRUE(player.Press("btnPostBox"));
    ASSERT_TRUE(Until([] { return host::Service<host::WebView>()->hasPicture(); })) << log.lines;
    const host::Placement page = WebviewManager::GetRoot()->object().Find("page")->worldPlacement();
    const host::Vec2 firstNews = page.localToRoot(page.rect.min + page.rect.size() * host::Vec2{0.25f, 0.65f});
    double last = realClock();  // touches once a second, because the page's links appear slightly later than the page
    EXPECT_TRUE(Until([&] {
        if (!WebviewManager::IsShow() || realClock() < last + 1) return !WebviewManager::IsShow();
        last = realClock();
        player.SaveScreenshot("web_news");
        const host::Vec2 at = player.canvas.ToPixels(firstNews);
        player.Touch({{host::Touch::Began, 0, at}}), player.Touch({{host::Touch::Ended, 0, at}});
        return false;
    })) << log.lines;
    EXPECT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    EXPECT_EQ(MessageControl::WebNoticeCount(), 0) << "the news has been read";
    LobbyScene::opensPopups = true;
    host::Service<host::WebView>() = std::make_unique<host::WebView>();
}

}
