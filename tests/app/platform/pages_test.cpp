/*
 * Follows the web news from the game to a page and back, once with the page in an external browser
 * and once with the page drawn inside the game. In the first test, HTTP clients play the browser:
 * they follow the redirect from the game's local address, load the page from the server and post
 * commands back to the game. In the second, touches on the drawn page do the same. Both replace
 * the global WebView service, which must be reset at the end so that other tests get the default
 * one.
 */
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
    std::string openedUrl;
    host::Device::onOpenUrl = [&](const std::string& url) { openedUrl = url; };
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    ViewControl::OpenWebNotice();
    ASSERT_TRUE(Until([&] { return !openedUrl.empty(); })) << log.lines;
    player.Run(0.5);
    player.SaveScreenshot("web_notice");

    // From here on, the test acts as the browser and its page.
    const auto splitUrl = [](const std::string& url) {
        return std::pair(url.substr(0, url.find('/', 8)), url.substr(url.find('/', 8)));
    };
    const auto [game, entry] = splitUrl(openedUrl);
    // The browser is first sent to an address of the game itself, which redirects it to the actual
    // page.
    const std::string url = PatientClient(game).Get(entry)->get_header_value("Location");
    const auto [server, page] = splitUrl(url);
    const size_t endpointStart = page.find("#game=");
    ASSERT_NE(endpointStart, page.npos) << url;
    // Browsers keep the fragment to themselves, so the request to the server must end before
    // "#game=".
    EXPECT_EQ(PatientClient(server).Get(page.substr(0, endpointStart))->status, 200);
    const auto news = nlohmann::json::parse(PatientClient(server).Get("/news/en")->body);
    const std::string leadCommands = news["news"][0]["commands"], commands = news["back"];
    EXPECT_EQ(WebviewManager::GetProtocol().ThatToStringArray(leadCommands, WebviewProtocol::channel),
              (std::vector<std::string>{"wv://close", "qv://selectmusic"}));
    // The fragment contains the game's address, a slash and the key. The slash is kept because the
    // key is used as the path of the request.
    const std::string key = page.substr(page.find('/', endpointStart));
    // Imitates the script of the page, which sends its commands to the game together with the
    // origin of the server.
    const auto postCommands = [&](const std::string& origin) {
        return PatientClient(game)
            .Post(key, {{"Origin", origin}}, httplib::append_query_params("", {{"qv_protocol_engine", commands}}),
                  "text/plain")
            ->status;
    };
    // The commands close the page, which also ends the validity of its key: the same request is
    // answered with 410 afterwards.
    EXPECT_EQ(postCommands(server), 204);
    EXPECT_TRUE(Until([] { return !WebviewManager::GetRoot()->IsShow(); })) << log.lines;
    EXPECT_EQ(postCommands(server), 410) << "the page has been closed";

    // The page can end in two ways: the game's own button closes it at once, while a farewell from
    // the browser takes effect after a delay.
    for (const bool isClosedInBrowser : {false, true}) {
        bool isClosed = false;
        ViewControl::OpenWebBrowser(server + "/pages/chances.html?in=en&tit=Chances", WebViewType::Basic, 0, true,
                                    [&] { isClosed = true; });
        ASSERT_TRUE(Until([&] { return WebviewManager::GetRoot()->IsShow(); }));
        player.Run(0.5);
        player.SaveScreenshot("web_page");
        EXPECT_FALSE(isClosed);
        if (isClosedInBrowser) {
            // Opening the entry address again gives the current page, and the text from its last
            // slash on is the path for its messages.
            const std::string pageUrl =
                PatientClient(game).Get(splitUrl(openedUrl).second)->get_header_value("Location");
            PatientClient(game).Post(pageUrl.substr(pageUrl.rfind('/')), {{"Origin", server}}, "bye", "text/plain");
            player.Run(2);
            // A browser also says goodbye when it merely moves to another page. So the callback
            // must not come during the first Run(2), but must have come after the second.
            EXPECT_FALSE(isClosed) << "another page may still replace it";
            player.Run(2);
        } else {
            EXPECT_TRUE(player.Press("backToGame"));
        }
        EXPECT_TRUE(isClosed);
    }
    host::Device::onOpenUrl = {};
    host::Service<host::WebView>() = std::make_unique<host::WebView>();
}

TEST_F(GameTest, NewsInGameOpensGameScreens) {
    if (!WebProgram::isInstalled()) GTEST_SKIP() << "the program that renders web pages isn't installed";
    host::Service<host::WebView>() = std::make_unique<PageView>();
    // Popups of the lobby would cover the button that is pressed below. The flag is static, so it
    // is set back at the end.
    LobbyScene::opensPopups = false;
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    SceneControl::OpenScene(SCENE_TYPE::Lobby);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Lobby));
    ValueOf(MessageControl::GetUnreadWebNoticeMessage());
    // There must be unread news at first, or the count of 0 at the end would prove nothing.
    EXPECT_GT(MessageControl::WebNoticeCount(), 0);

    player.Run(1);
    EXPECT_TRUE(player.Press("btnPostBox"));
    ASSERT_TRUE(Until([] { return host::Service<host::WebView>()->hasPicture(); })) << log.lines;
    const host::Placement page = WebviewManager::GetRoot()->object().Find("page")->worldPlacement();
    // A point at a quarter of the width and 65% of the height of the page, where the first news is
    // expected. It is converted to pixels only when touching.
    const host::Vec2 firstNews = page.localToRoot(page.rect.min + page.rect.size() * host::Vec2{0.25f, 0.65f});
    // Touches the page once a second, because its links appear slightly later than the page itself.
    double lastTouchTime = realClock();
    EXPECT_TRUE(Until([&] {
        // Ends the wait as soon as the page is closed. While it is open, this returns false until
        // a second has passed since the last touch.
        if (!WebviewManager::IsShow() || realClock() < lastTouchTime + 1) return !WebviewManager::IsShow();
        lastTouchTime = realClock();
        player.SaveScreenshot("web_news");
        const host::Vec2 position = player.canvas.ToPixels(firstNews);
        player.Touch({{host::Touch::Began, 0, position}}), player.Touch({{host::Touch::Ended, 0, position}});
        return false;
    })) << log.lines;
    EXPECT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    EXPECT_EQ(MessageControl::WebNoticeCount(), 0) << "the news has been read";
    LobbyScene::opensPopups = true;
    host::Service<host::WebView>() = std::make_unique<host::WebView>();
}

}
