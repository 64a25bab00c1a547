/*
 * Tests what happens when the game opens a link: which scene it enters, what state it sets, and
 * which page or popup it shows. `Follow` takes a snapshot of the scene and state, opens the link,
 * runs the player and returns just the differences, followed by recorded events. Page openings and
 * results are both written to `events`, so their order is tested too. A link that opens a popup
 * reports its result only after a button is pressed, so such tests read `events` again later.
 */
#include "basic/asset_path_control.h"
#include "host/draw/picture.h"
#include "play/loading/game_control.h"
#include "shared_ui/links/uri_execute_control.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/services/sound_control.h"
#include "state/account/login_control.h"
#include "state/cards/inventory_control.h"
#include "state/events/league_weekly_control.h"
#include "state/music/select_music_control.h"
#include "state/rewards/provide_control.h"
#include "support/served_ui.h"

#include <filesystem>

namespace velmorine {

// `Follow` opens a link and returns its effects: a new scene, changed state, an opened web page and the reported
// result.
struct LinksTest : ServedUiTest {
    LinksTest() {
        // Plain scenes stand in for each type from Lobby to PreLobby, so links can switch scenes
        // without the real screens.
        for (int scene = int(SCENE_TYPE::Lobby); scene <= int(SCENE_TYPE::PreLobby); ++scene)
            SceneControl::Register<Scene>(SCENE_TYPE(scene));
        // Starts as true so that the league link, which sets it to false, causes a visible change.
        LeagueWeeklyControl::IsSpeechBubble.Set(true);
        // Records the address and whether the music is on, then reports the page as closed at
        // once. The record therefore comes before anything that closing the page sets off.
        ViewControl::showPage = [this](WebViewType, const std::string& url, std::function<void()> onHidden) {
            events += fmt::format("page {} {}, ", url, SoundControl::isBGM()), onHidden();
        };
    }
    // The replacement refers to this fixture, so it must not outlive it.
    ~LinksTest() override { ViewControl::showPage = showPage; }

    // `Follow` compares two of these lists by position, so the order must be the same in each
    // call.
    static std::vector<std::pair<const char*, int>> GetState() {
        return {{"tab", int(StoreControl::TabType)},
                {"info", SelectMusicControl::ForcedSelectMusicInfo},
                {"album", InventoryControl::SelectedAlbumCode()},
                {"state", int(InventoryControl::State)},
                {"bubble", LeagueWeeklyControl::IsSpeechBubble()}};
    }
    std::string Follow(const std::string& uri) {
        const LogListener log;  // hides expected errors, for example about views that aren't registered here
        const auto previousScene = SceneControl::CurrentSceneId();
        const auto previousState = GetState();
        // The callback uses only the fixture, not locals of this method, because a popup's result
        // can arrive after `Follow` has returned.
        UriExecuteControl::OpenUri(uri, [this](bool isOpened) { events += isOpened ? "reached" : "declined"; });
        player.Run(1.5);
        const auto scene = SceneControl::CurrentSceneId();
        std::string changes = scene == previousScene ? "" : std::string(SceneName[int(scene)]) + ": ";
        for (size_t i = 0; const auto& [name, value] : GetState())
            if (previousState[i++].second != value) changes += fmt::format("{} {}, ", name, value);
        // Taking the events out leaves the string empty, so the next link starts without them.
        return changes + std::exchange(events, "");
    }
    std::string events;
    // Set before the constructor's body runs, so it holds the original function and not the
    // replacement.
    const ViewControl::ShowPage showPage = ViewControl::showPage;
};

TEST_F(LinksTest, LinksOpenTheirScreens) {
    // The links depend on their order, since each result lists only what changed since the one
    // before. The second link gives "tab 4" without a scene name because the first has already
    // entered StoreScene, and `music=-1` brings info back from 1 to 0. An empty result means that
    // nothing changed and no result was reported.
    const std::pair<const char*, const char*> links[] = {
        {"qv://store", "StoreScene: tab 1, reached"},
        {"qv://store?type=CardPack", "tab 4, reached"},
        {"QV://SELECTMUSIC?music=7&difficult=2", "SelectMusicScene: info 1, reached"},
        {"qv://selectmusic?music=-1", "info 0, reached"},
        {"qv://inventory?album=3&type=SELL", "InventoryScene: album 3, state 4, reached"},
        {"qv://inventory?type=else", "state 0, reached"},
        {"qv://cardbook", "CardBookScene: reached"},
        {"qv://achievement", "MyRoomScene: declined"},  // the presenter for achievements isn't registered here
        {"qv://profile", "reached"},
        {"qv://league", "bubble 0, "},
        {"qv://messagelist", ""},
        {"qv://offerwall", "reached"},
        {"qv://postbox", "declined"},
        {"qv://collectevent", ""},
        {"qv://notice", ""},
        {"qv://popup1?icon=1&title=20404001", ""},  // this link lacks parameters
        {"https://velmorine.example/a b", "reachedpage https://velmorine.example/ab true, "},
        {"qv://movie?mute=true&link=https%3A%2F%2Fvelmorine.example%2Fm", "page https://velmorine.example/m false, "},
        {"qv://movie?mute=true&link=file:///etc/passwd", ""},
        {"qv://nowhere", ""},
        {"file:///etc/passwd", ""},
        {"javascript:alert(1)", ""},
        {"", ""},
    };
    for (auto& [uri, expected] : links) EXPECT_EQ(Follow(uri), expected) << uri;
    // The muted movie link above plays its page with the music off, so this checks that the music
    // came back.
    EXPECT_TRUE(SoundControl::isBGM());
    // The difficulty comes from the first music link. The second one names none and must leave it
    // at 2, although it does replace the music code.
    EXPECT_EQ(GameControl::ForceSelectDifficult, 2);
    EXPECT_EQ(GameControl::ForceSelectedMusicCode, -1);
    EXPECT_TRUE(UriExecuteControl::IsOpenScene("qv://Inventory"));
    EXPECT_FALSE(UriExecuteControl::IsOpenScene("https://store"));

    // The tab is first set to Ruby, so Diamond can only come from the link. The start time is
    // moved far ahead so that the recommendation hasn't begun.
    Recommend(1, 0), StoreControl::TabType = StoreTab::Ruby;
    network::Storage<int16_t, RecommendStoreData>::TryFind(1)->timeStartAt = 4'102'444'800'000;
    Follow("qv://store");
    EXPECT_EQ(StoreControl::TabType, StoreTab::Diamond) << "nothing is recommended any more";
}

TEST_F(LinksTest, SomeLinksOpenPopups) {
    EXPECT_EQ(Follow("qv://popup1?icon=&title=31600001&msg=31700001&btnok=20404001"), "");
    player.Press("btnOk"), player.Run(0.6);
    EXPECT_EQ(std::exchange(events, ""), "reached");
    EXPECT_EQ(Follow("qv://titlejack"), "");  // the event that the link opens isn't running
    player.Press("btnOk"), player.Run(0.6);
    EXPECT_EQ(events, "reached");
}

TEST_F(LinksTest, ReloginLinkSignsInAgain) {
    LoginControl::SetupAccount(AuthProvider::LOCAL, "VLM-1", "secret");
    Answer(1000, R"({"user":{"objectID":8},"nickname":"Sora"})");
    ProvideControl::Open();
    RecentProvide gift;
    gift.item = ItemCategory::FreeRuby, gift.quantity = 5;
    // The gift is waiting before the link is followed. Its popup therefore appears during the new
    // sign-in and holds back the result until OK is pressed.
    LoginControl::AddProvideList({gift});
    EXPECT_EQ(Follow("qv://relogin"), "");
    EXPECT_EQ(player.Read("quantity"), "+5");
    EXPECT_TRUE(player.Press("btnOk"));
    player.Run(1.5);
    EXPECT_EQ(events, "reached");
    EXPECT_TRUE(SceneControl::IsCurrentScene(SCENE_TYPE::Lobby));
    EXPECT_EQ(UserControl::Nickname(), "Sora");
    ProvideControl::Close();
}

TEST_F(LinksTest, StartLinkIsFollowedOnce) {
    URLSchemeReceiver::Receive("qv://store");
    // A link without the start prefix must not be kept for later.
    EXPECT_EQ(URLSchemeReceiver::strAnnounceReceived, "");
    URLSchemeReceiver::Receive("jp.co.zevra.velmorinenerim://XXXXXX_https://velmorine.example/news");
    // The second call must find nothing left to open, so one page event is expected.
    URLSchemeReceiver::Follow(), URLSchemeReceiver::Follow();
    player.Run(1);
    EXPECT_EQ(events, "page https://velmorine.example/news true, ");
}

TEST_F(LinksTest, TouchedImageOpensItsLink) {
    const auto png = host::EncodePng({2, 1, {0xFFFF00FF, 0xFF00FFFF}});
    server.Get("/a.png", [&](auto&, auto& response) {
        response.set_content(std::string(png.rbegin(), png.rend()), "image/png");  // the game expects reversed bytes
    });
    // The inner addresses are percent-encoded so that their own ? and = aren't taken for parts of
    // the outer link. After decoding, the image address ends in "?7" and the page address in
    // "news?a=1".
    const std::string link =
        "qv://fullpopup1?imageurl=" + Url("/a.png") + "%3F7&link=https%3A%2F%2Fvelmorine.example%2Fnews%3Fa%3D1";
    EXPECT_EQ(Follow(link + "&file=news"), "");
    player.SaveScreenshot("link_picture");
    EXPECT_TRUE(player.Press("contentsBase"));
    player.Run(1);
    EXPECT_EQ(std::exchange(events, ""), "reachedpage https://velmorine.example/news?a=1 true, ");
    const std::string folder = AssetPathControl::PATH_FOLDER_IMAGE;
    EXPECT_TRUE(std::filesystem::exists(folder + "fullpop/news.i.bytes"));

    // The name decodes to "../news", which would lead out of the fullpop folder to the path
    // checked below. No file may appear there.
    EXPECT_EQ(Follow(link + "&file=..%2Fnews"), "");
    player.Press("contentsBase"), player.Run(1), events.clear();
    EXPECT_FALSE(std::filesystem::exists(folder + "news.i.bytes"));

    // The server has no answer for this picture. Closing the popup counts as "declined", whereas
    // pressing a loaded picture gives "reached".
    EXPECT_EQ(Follow("qv://fullpopup1?imageurl=" + Url("/b.png")), "");
    EXPECT_TRUE(player.Press("btnClose"));  // the image is missing, so only the close button can be pressed
    player.Run(1);
    EXPECT_EQ(events, "declined");
}

}
