/*
 * Checks how the game shows web pages and talks with them, using a fake web view. A test opens an
 * address through ViewControl, looks at the page that reaches the fake, and then plays the part of
 * the web side by calling the page's onMessage, onHidden or onFailed. The address, or the origin
 * of a message, decides whether a page counts as the game's own, which it must be to receive the
 * player's identity or run game commands. The callback passed with an opened page counts in
 * hiddenCount how often it was reported hidden.
 */
#include "engine_ext/widgets/effect/bezel.h"
#include "host/device/device.h"
#include "network/network_control.h"
#include "shared_ui/web/own_pages.h"
#include "shared_ui/web/webview_extention.h"
#include "shared_ui/web/webview_manager.h"
#include "state/lobby/notice_control.h"
#include "support/fake_web_view.h"
#include "support/served_ui.h"

namespace velmorine {

struct WebTest : ServedUiTest {
    WebTest() {
        player.scene.root.AddChild(host::LoadLayout("shared_ui/web_view"));
        // The fake takes the place of the global web view service, and the manifest address makes
        // ownSite an own site. The destructor puts back a plain WebView and an empty manifest, or
        // later tests would see these.
        webView = &FakeWebView::Install();
        NetworkControl::manifest.WebNoticeAddress = ownSite + "/news";
        Client::userObjectId = 7, Client::accessToken = "secret";
    }
    ~WebTest() override {
        NetworkControl::manifest = {};
        host::Service<host::WebView>() = std::make_unique<host::WebView>();
    }

    void Open(const std::string& url, WebViewType type = WebViewType::Basic) {
        ViewControl::showPage(type, url, [this] { ++hiddenCount; });
        player.Run();
    }
    // Builds the text that a page sends: a query whose channel parameter holds the encoded
    // commands. The first two characters come before the parameter, so a test can cut them off and
    // append the rest with &.
    static std::string MakeCommandMessage(const std::vector<std::string>& commands) {
        const WebviewProtocol& protocol = WebviewManager::GetProtocol();
        return std::string("x?") + WebviewProtocol::channel + "=" +
               protocol.StringArrayToThat(commands, WebviewProtocol::channel);
    }
    void SendMessage(const std::string& text, const std::string& origin = ownSite) {
        webView->page.onMessage(text, origin);
        player.Run();
    }

    static inline const std::string ownSite = "https://own.example", foreignSite = "https://foreign.example";
    FakeWebView* webView = nullptr;
    int hiddenCount = 0;
};

TEST_F(WebTest, ProtocolPreservesLists) {
    const LogListener log;
    // The samples hold what is easily lost on the way: query separators, characters outside ASCII,
    // quotes, signs with a meaning in URLs, and an empty string.
    const std::vector<std::string> texts{"qv://store?type=ruby&x=1", "미나 \"+/=\"", ""};
    const auto plainProtocol = WebviewProtocol::Create([](auto& protocol) { protocol.Add("a"); });
    const auto encryptedProtocol = WebviewProtocol::Create([](auto& protocol) {
        // AddReqRes sets a key for both directions, then AddReq gives requests GameServer::key
        // instead. The response key stays as it was, so this object can't decode its own request.
        protocol.AddReqRes("a", std::string(32, 'x'), std::string(32, 'x'));
        protocol.AddReq("a", WebviewProtocol::KeyProvider([] { return GameServer::key; }));
    });
    EXPECT_EQ(plainProtocol.ThatToStringArray(plainProtocol.StringArrayToThat(texts, "a"), "a"), texts);
    EXPECT_EQ(plainProtocol.StringArrayToThat({"a"}, "a"), "WyJhIl0%3D");
    EXPECT_EQ(encryptedProtocol.GetKeyReqToString("a"), GameServer::key)
        << "a key provider takes precedence over a text";
    EXPECT_EQ(encryptedProtocol.ThatToStringArray(encryptedProtocol.StringArrayToThat(texts, "a"), "a"), std::nullopt)
        << "the two directions have different keys";
    const auto defaultProtocol = WebviewProtocol::Create();
    const std::string message = defaultProtocol.StringArrayToThat(texts, WebviewProtocol::channel);
    // The message goes into a query as it is, so it must be free of signs that a query would read
    // differently.
    EXPECT_EQ(message.find_first_of("+/="), message.npos);
    EXPECT_EQ(defaultProtocol.ThatToStringArray(message, WebviewProtocol::channel), texts);
    for (const char* invalidMessage :
         {"", "%", "bm8=", "eyJhIjoxfQ==", "WzFd"})  // not JSON, not a list, or not strings
        EXPECT_EQ(plainProtocol.ThatToStringArray(invalidMessage, "a"), std::nullopt) << invalidMessage;
}

TEST_F(WebTest, RemovesOnlyFrameParametersFromAddress) {
    const LogListener log;
    // The parameters tit, tic and bgc describe the frame and are taken out. The rest must stay as
    // written, with its escapes, the valueless b and the fragment, and the question mark goes if
    // nothing follows it.
    const std::pair<std::string, std::string> addresses[] = {
        {"/p?tit=Notice&tic=FFFFFFFF&x=1", "/p?x=1"},
        {"/p?a=%26%23%25%2B%20+&b&c=1=2&bgc=nonsense#end", "/p?a=%26%23%25%2B%20+&b&c=1=2#end"},
        {"/p?tit=a", "/p"},
        {"/p?req=all", "/p?req=all"},
        {"/p", "/p"},
    };
    for (auto& [address, expected] : addresses) {
        Open(ownSite + address);
        EXPECT_EQ(webView->page.url, ownSite + expected);
    }
    Open(ownSite + "/p?tit=To%20you&tic=FF000080");
    EXPECT_EQ(player.Read("titleText"), "To you");
    EXPECT_EQ(player.scene.root.Find("titleText")->Get<host::Text>()->color,
              WebviewExtention::HexToColor(uint32_t(0xFF000080)));
    // A page without tit must not keep the title of the page before it.
    Open(ownSite + "/p");
    EXPECT_EQ(player.Read("titleText"), "");
}

TEST_F(WebTest, OnlyOwnPagesCanIdentifyPlayer) {
    const LogListener log;
    Open(ownSite + "/p?req=data&x=1");
    const std::string url = webView->page.url, urlStart = ownSite + "/p?req=";
    ASSERT_TRUE(url.starts_with(urlStart) && url.ends_with("&x=1")) << url;
    // The value of req has been replaced by the encoded player id and token from the fixture. The
    // 4 characters cut from the end are &x=1.
    EXPECT_EQ(WebviewManager::GetProtocol().ThatToStringArray(
                  url.substr(urlStart.size(), url.size() - urlStart.size() - 4), WebviewProtocol::channel),
              (std::vector<std::string>{"7", "secret"}));
    // These addresses differ from the own site in scheme, host or port, even where own.example
    // appears in them. For example, what stands before an @ is user information and not the host.
    // They must reach the web view unchanged, without the player's identity.
    for (const std::string host :
         {"https://foreign.example", "http://own.example", "https://own.example@foreign.example",
          "https://own.example:8443", "https://foreign.example\\@own.example", "https://own.example.foreign.example"}) {
        Open(host + "/p?req=data");
        EXPECT_EQ(webView->page.url, host + "/p?req=data");
        EXPECT_FALSE(webView->page.isOwn) << host;
    }
    // Scheme and host are compared without regard to case, and 443 is the default port of https.
    EXPECT_TRUE(IsOwnPage("HTTPS://OWN.example:443/else"));
    // Plain http is accepted for localhost on the listed port. The second address merely begins
    // like a loopback address but is an ordinary domain name, so being in the manifest isn't
    // enough for it.
    NetworkControl::manifest.api = "http://localhost:1234/api",
    NetworkControl::manifest.RefundAddress = "http://127.a.example";
    EXPECT_TRUE(IsOwnPage("http://localhost:1234"));
    EXPECT_FALSE(IsOwnPage("http://localhost:1235"));
    EXPECT_FALSE(IsOwnPage("http://127.a.example")) << "others on the network could send the response";
    EXPECT_EQ(log.lines.find("secret"), std::string::npos);
}

TEST_F(WebTest, OnlyOwnPagesControlGame) {
    const LogListener log;
    int actionCount = 0;
    Open(ownSite + "/p");
    WebviewManager::SetCustomAction({"cheer", "qv://store"}, [&] { ++actionCount; });
    // The first two commands run the action, the ftp address is passed over, and the next cheer
    // makes 3. The text "no command" then stops the message before its last cheer.
    const std::string cheerMessage =
        MakeCommandMessage({"cheer", "qv://store", "ftp://a.example", "cheer", "no command", "cheer"});
    SendMessage(cheerMessage, foreignSite), SendMessage(cheerMessage, "");
    EXPECT_EQ(actionCount, 0);
    SendMessage(cheerMessage);
    EXPECT_EQ(actionCount, 3) << "an invalid command ends the message";
    WebviewManager::DelCustomAction({"cheer"});
    SendMessage(MakeCommandMessage({"cheer"})), SendMessage(cheerMessage + "&" + cheerMessage.substr(2)),
        SendMessage("x?qv_protocol_engine=AAAA"), SendMessage("hello");
    EXPECT_EQ(actionCount, 3);
    EXPECT_EQ(hiddenCount, 0);
    SendMessage(MakeCommandMessage({"wv://close"}), foreignSite);
    EXPECT_EQ(hiddenCount, 1) << "every page may close itself";
}

TEST_F(WebTest, CallbackRunsHoweverPageCloses) {
    const LogListener log;
    // Different ways to close a page. After each one the callback must have run exactly once and
    // the web view must be closed.
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"a command from the page", [this] { SendMessage(MakeCommandMessage({"wv://hide"})); }},
        {"the page closes by itself", [this] { webView->page.onHidden(); }},
        {"the close button", [this] { Press("OnClickButtonClose"); }},
        {"the back key", [] { SceneControl::Back(); }},
        {"not again today", [this] { Press("today"); }},
        {"a page in the other frame",
         [this] { Open(ownSite, WebViewType::Basic), webView->page.onHidden(), --hiddenCount; }},
        {"a call from the game", [] { WebviewManager::Hide(); }},
    };
    for (auto& [description, close] : cases) {
        Open(ownSite, WebViewType::Notice);
        ASSERT_TRUE(webView->isOpen);
        EXPECT_EQ(hiddenCount, 0);
        close();
        EXPECT_EQ(std::exchange(hiddenCount, 0), 1) << description;
        EXPECT_FALSE(webView->isOpen) << description;
        // A std::string on one side makes this compare the texts and not the pointers. The choice
        // not to see the notice again today is undone by clearing Preferences, so the next case
        // starts fresh.
        EXPECT_EQ(NoticeControl::IsWebNoticeAvailable(), description != std::string("not again today")) << description;
        Preferences::DeleteAll();
    }
    Open(ownSite), Open(ownSite + "/next");  // the second page replaces the first
    // The callback of the replaced page is kept and runs together with that of the second page
    // when the frame is hidden.
    EXPECT_EQ(hiddenCount, 0);
    WebviewManager::Hide();
    EXPECT_EQ(hiddenCount, 2);
    Open("");
    EXPECT_FALSE(webView->isOpen);
}

TEST_F(WebTest, ProgressBarFollowsPage) {
    const auto getProgress = [this] { return player.scene.root.Find("progressImage")->Get<host::Image>()->fill; };
    Open(ownSite);
    // Loading messages are accepted from a foreign site too, unlike game commands.
    SendMessage("ls", foreignSite);
    player.Run(1);
    EXPECT_NEAR(getProgress(), 0.25, 0.02);
    player.Run(9);  // the progress bar finishes even if the page never reports the end of loading
    EXPECT_EQ(getProgress(), 0);
    SendMessage("ls"), player.Run(1), SendMessage("lf"), player.Run(0.05);
    EXPECT_EQ(getProgress(), 0);
    // After this message the back key goes back within the web view. After "le" below, it closes
    // the page.
    SendMessage("lecb");
    SceneControl::Back();
    EXPECT_EQ(webView->backCount, 1);
    EXPECT_TRUE(webView->isOpen);
    SendMessage("le");
    SceneControl::Back();
    EXPECT_FALSE(webView->isOpen);
}

TEST_F(WebTest, FrameShowsIfPageIsLoadingOrInBrowser) {
    const LogListener log;
    const auto getVisibleParts = [this] {
        std::string parts;
        for (const char* name : {"waiting", "page", "beside"})
            if (player.scene.root.Find(name)->isActive()) parts += name + std::string(" ");
        return parts;
    };
    Open(ownSite);
    EXPECT_EQ(getVisibleParts(), "waiting page ");
    webView->isDrawn = true, player.Run();
    EXPECT_EQ(getVisibleParts(), "page ");
    webView->page.onFailed(ownSite), player.Run();
    EXPECT_EQ(getVisibleParts(), "beside ");
    const std::string failureText = player.Read("besideText");
    // The address is cleared first, so finding it again proves that the retry has opened the page
    // anew.
    webView->page.url.clear(), Press("OnClickButtonRetry");
    EXPECT_EQ(webView->page.url, ownSite);
    EXPECT_EQ(getVisibleParts(), "page ");
    webView->isInBrowser = true, player.Run();  // the web program couldn't draw the page, so the browser opens it
    EXPECT_EQ(getVisibleParts(), "beside ");
    EXPECT_NE(player.Read("besideText"), failureText);
    // The frame stays open while the browser has the page, so the callback waits until the player
    // returns to the game.
    EXPECT_EQ(hiddenCount, 0);
    Press("backToGame");
    EXPECT_EQ(std::exchange(hiddenCount, 0), 1);

    webView->isInBrowser = webView->isDrawn = false;
    Open(ownSite, WebViewType::Greeting);  // opened automatically, so a failure isn't shown to the player
    EXPECT_TRUE(webView->page.isUnrequested);
    webView->page.onFailed(ownSite);
    EXPECT_EQ(hiddenCount, 1);
    EXPECT_FALSE(webView->isOpen);
}

TEST_F(WebTest, NoticesAvoidCornersOfWideScreens) {
    const auto getMargins = [](float width) {
        host::Device::frameSize = {width, 1000};
        ScreenEx::Init();
        return NoticeMargins(0.1f, 0.03f);
    };
    // Sizes are given for a screen 640 units high, so a height of 1000 makes a unit 1.5625 pixels.
    // The top is int(70 * 1.5625 + 0.03 * 1000) = 139 and the bottom 126.
    const float unit = 1000 / 640.f;
    const int top = int(70 * unit + 30), bottom = int(62 * unit + 30);
    // Width and the extra side margin in units. At 2150 the side is int(215 + 92 * 1.5625) = 358,
    // at 2100 it is 322, and at 2000 there is no extra, which leaves 200.
    const std::pair<float, float> screens[] = {{2150, 92}, {2100, 72}, {2000, 0}};
    for (auto& [width, corner] : screens) {
        const int side = int(0.1f * width + corner * unit);
        EXPECT_EQ(getMargins(width), (PageMargins{side, top, side, bottom})) << width;
    }
}

}
