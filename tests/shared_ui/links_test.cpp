#include "basic/asset_path_control.h"
#include "host/draw/picture.h"
#include "play/loading/game_control.h"
#include "shared_ui/links/uri_execute_control.h"
#include "shared_ui/shared_ui_test.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/services/sound_control.h"
#include "support/loopback_server.h"

#include <filesystem>

namespace velmorine {

// Notes what features are asked to do, and which screen is to open.
struct LinksTest : SharedUiTest {
    LinksTest() {
        for (int scene = int(SCENE_TYPE::Lobby); scene <= int(SCENE_TYPE::PreLobby); ++scene)
            SceneControl::Register<Scene>(SCENE_TYPE(scene));
        const auto note = [this](const char* what) {
            return [this, what](auto value) { heard += fmt::format("{} {}, ", what, int(value)); };
        };
        features.ShowStoreTab = note("tab"), features.ShowMusicInfo = note("info");
        features.SetInventoryAlbum = note("album"), features.SetInventoryState = note("state");
        features.HideLeagueBubble = [this] { heard += "no bubble, "; };
        features.GetMessageList = [this]() -> host::Async<int> { co_return heard += "messages, ", 1000; };
        features.GetTitleJackRank = [this]() -> host::Async<int> { co_return titleJack; };
        features.SignInAgain = []() -> host::Async<bool> { co_return true; };
        ViewControl::showPage = [this](WebViewType, const std::string& url, std::function<void()> hidden) {
            heard += fmt::format("page {} {}, ", url, SoundControl::isBGM()), hidden();
        };
    }
    ~LinksTest() override { ViewControl::showPage = showPage; }

    std::string Follow(const std::string& uri) {
        const LogListener log;  // the screens have no layouts here
        const auto before = SceneControl::CurrentSceneId();
        UriExecuteControl::OpenUri(uri, [this](bool isReached) { heard += isReached ? "reached" : "declined"; });
        player.Run(1.5);
        const auto scene = SceneControl::CurrentSceneId();
        return (scene == before ? "" : std::string(SceneName[int(scene)]) + ": ") + std::exchange(heard, "");
    }
    std::string heard;
    int titleJack = 1000;
    const ViewControl::ShowPage showPage = ViewControl::showPage;
};

TEST_F(LinksTest, LeadToTheirPlaces) {
    const std::pair<const char*, const char*> links[] = {
        {"qv://store", "StoreScene: tab 1, reached"},
        {"qv://store?type=CardPack", "tab 4, reached"},
        {"QV://SELECTMUSIC?music=7&difficult=2", "SelectMusicScene: info 1, reached"},
        {"qv://selectmusic?music=-1", "info 0, reached"},
        {"qv://inventory?album=3&type=SELL", "InventoryScene: album 3, state 4, reached"},
        {"qv://inventory?type=else", "state 0, reached"},
        {"qv://cardbook", "CardBookScene: reached"},
        {"qv://titlejack", "TitleJackEventScene: reached"},
        {"qv://relogin", "LobbyScene: reached"},
        {"qv://achievement", "MyRoomScene: declined"},  // nobody shows them yet
        {"qv://profile", "reached"},
        {"qv://league", "no bubble, "},
        {"qv://messagelist", "messages, "},
        {"qv://offerwall", "reached"},
        {"qv://postbox", "declined"},
        {"qv://collectevent", ""},
        {"qv://notice", ""},
        {"qv://popup1?icon=1&title=20404001", ""},  // incomplete
        {"https://velmorine.example/a b", "reachedpage https://velmorine.example/ab true, "},
        {"qv://movie?mute=true&link=https%3A%2F%2Fvelmorine.example%2Fm", "page https://velmorine.example/m false, "},
        {"qv://movie?mute=true&link=file:///etc/passwd", ""},
        {"qv://nowhere", ""},
        {"file:///etc/passwd", ""},
        {"javascript:alert(1)", ""},
        {"", ""},
    };
    for (auto& [uri, expected] : links) EXPECT_EQ(Follow(uri), expected) << uri;
    EXPECT_TRUE(SoundControl::isBGM());
    EXPECT_EQ(GameControl::ForceSelectDifficult, 2);
    EXPECT_EQ(GameControl::ForceSelectedMusicCode, -1);
    EXPECT_TRUE(UriExecuteControl::IsOpenScene("qv://Inventory"));
    EXPECT_FALSE(UriExecuteControl::IsOpenScene("https://store"));
}

TEST_F(LinksTest, TellByPopups) {
    EXPECT_EQ(Follow("qv://popup1?icon=&title=31600001&msg=31700001&btnok=20404001"), "");
    player.Press("btnOk"), player.Run(0.6);
    EXPECT_EQ(std::exchange(heard, ""), "reached");
    titleJack = -17001;
    EXPECT_EQ(Follow("qv://titlejack"), "");
    player.Press("btnOk"), player.Run(0.6);
    EXPECT_EQ(heard, "reached");
}

TEST_F(LinksTest, TheOneThatStartedTheGameIsFollowedOnce) {
    URLSchemeReceiver::Receive("qv://store");
    EXPECT_EQ(URLSchemeReceiver::strAnnounceReceived, "");
    URLSchemeReceiver::Receive("jp.co.zevra.velmorinenerim://XXXXXX_qv://messagelist");
    URLSchemeReceiver::Follow(), URLSchemeReceiver::Follow();
    player.Run();
    EXPECT_EQ(heard, "messages, ");
}

TEST_F(LinksTest, APictureLeadsOn) {
    const auto png = host::EncodePng({2, 1, {0xFFFF00FF, 0xFF00FFFF}});
    LoopbackServer web;
    web.server.Get("/a.png", [&](auto&, auto& response) {
        response.set_content(std::string(png.rbegin(), png.rend()), "image/png");  // as all pictures are kept
    });
    web.Start();
    const std::string picture =
        "qv://fullpopup1?imageurl=" + web.Url("/a.png") + "%3F7&link=qv%3A%2F%2Fmessagelist%3Fa%3D1";
    EXPECT_EQ(Follow(picture + "&file=news"), "");
    player.TakePicture("link_picture");
    EXPECT_TRUE(player.Press("contentsBase"));
    player.Run(1);
    EXPECT_EQ(std::exchange(heard, ""), "messages, ");
    const std::string folder = AssetPathControl::PATH_FOLDER_IMAGE;
    EXPECT_TRUE(std::filesystem::exists(folder + "fullpop/news.i.bytes"));

    EXPECT_EQ(Follow(picture + "&file=..%2Fnews"), "");
    player.Press("contentsBase"), player.Run(1), heard.clear();
    EXPECT_FALSE(std::filesystem::exists(folder + "news.i.bytes"));

    EXPECT_EQ(Follow("qv://fullpopup1?imageurl=" + web.Url("/b.png")), "");
    EXPECT_TRUE(player.Press("btnClose"));  // there is nothing else to touch
    player.Run(1);
    EXPECT_EQ(heard, "declined");
    web.Stop();
}

}
