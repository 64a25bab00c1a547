#include "shared_ui/share.h"

#include "host/layout/layout.h"
#include "host/services/social.h"
#include "shared_ui/web/webview_manager.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/screen_lock.h"
#include "shell/popup/message_popup.h"
#include "support/fake_web_view.h"
#include "support/served_ui.h"

#include <filesystem>

namespace velmorine {

// A share sheet that records what is shared, and fails if `works` is false.
struct FakeShareSheet : host::ShareSheet {
    host::Opening Share(const std::string& file, const std::string& text) override {
        pictures += std::filesystem::file_size(file) > 0, words = text;
        return host::Opening(works);
    }
    static inline int pictures = 0;
    static inline bool works = true;
    static inline std::string words;
};

TEST_F(ServedUiTest, SharesScreenshotWithoutShareButton) {
    auto before = std::exchange(host::Service<host::ShareSheet>(), std::make_unique<FakeShareSheet>());
    Share::ActiveButton();  // has no effect, since there is no share button yet
    Share::HideButton();
    player.scene.root.Find("content")->Adopt(host::Load("shared_ui/share"));
    EXPECT_FALSE(player.Press("share")) << "no screen has requested the button";
    Share::ActiveButton(nullptr, Share::SCREEN_TYPE::GACHA_RESULT);
    player.Run();
    for (const bool works : {false, true}) {
        FakeShareSheet::works = works, FakeShareSheet::pictures = 0;
        Press("share");
        EXPECT_EQ(FakeShareSheet::pictures, 1);
        EXPECT_EQ(FakeShareSheet::words.find(' '), std::string::npos);
        EXPECT_EQ(Methods(), works ? "share " : "");
        EXPECT_TRUE(player.scene.root.Find("share")->visible);
    }
    auto& whole = *player.scene.root.GetInChildren<Share>();
    whole.Hide();
    EXPECT_FALSE(whole.object().activeSelf());
    whole.Show();
    EXPECT_TRUE(whole.object().activeSelf());
    Share::HideButton();
    EXPECT_FALSE(player.Press("share"));

    const auto isSeen = [this] { return player.Run(0.5), player.scene.root.Find("share")->active(); };
    Popup* screen = Popup::Open("Popup_Notice_1Btn", MessagePopup::Param{});
    Share::ActiveButton(screen);
    EXPECT_TRUE(isSeen());
    Popup* above = Popup::Open("Popup_Notice_2Btn", MessagePopup::Param{});
    EXPECT_FALSE(isSeen());
    above->Close();
    EXPECT_TRUE(isSeen());
    LoadingIndicator::Active();
    EXPECT_FALSE(isSeen());
    LoadingIndicator::Complete();
    EXPECT_TRUE(isSeen());
    player.scene.root.Adopt(host::Load("shared_ui/web_view")), FakeWebView::Install();
    ViewControl::showPage(WebViewType::Basic, "https://own.example", {});
    EXPECT_FALSE(isSeen()) << "a web page covers the button";
    WebviewManager::Hide();
    EXPECT_TRUE(isSeen());
    host::Service<host::WebView>() = std::make_unique<host::WebView>();
    screen->Abort();
    EXPECT_FALSE(isSeen()) << "the popup that requested the button is gone";
    host::Service<host::ShareSheet>() = std::move(before);

    std::string told;
    const auto listens = ScreenLock::Add(Share::SCREEN_LOCK, [&](bool covers) { told += covers ? "1" : "0"; });
    Share::SetActive(true);
    EXPECT_TRUE(Share::IsActive());
    Share::SetActive(false);
    EXPECT_EQ(told, "10");
}

}
