/*
 * Follows the share button from a screen's request to the shared screenshot, and through the cases
 * in which it has to disappear. A fake share sheet replaces the host's service; its static fields
 * tell the test what was shared and let it choose success or failure. The steps build on each
 * other in one scene: the button added early on is the one that popups, the loading indicator and
 * a web page cover later.
 */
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

// A share sheet that records what is shared and fails if `succeeds` is false.
struct FakeShareSheet : host::ShareSheet {
    // file_size() throws if the file doesn't exist, and an empty file isn't counted, so
    // sharedImages grows only for a screenshot that was really written.
    host::Opening Share(const std::string& file, const std::string& text) override {
        sharedImages += std::filesystem::file_size(file) > 0, sharedText = text;
        return host::Opening(succeeds);
    }
    // Static, because the service owns the object and the test keeps no pointer to it.
    static inline int sharedImages = 0;
    static inline bool succeeds = true;
    static inline std::string sharedText;
};

TEST_F(ServedUiTest, SharesScreenshotWithoutShareButton) {
    auto originalShareSheet = std::exchange(host::Service<host::ShareSheet>(), std::make_unique<FakeShareSheet>());
    Share::ActiveButton();  // has no effect, since there is no share button yet
    Share::HideButton();
    player.scene.root.Find("content")->AddChild(host::LoadLayout("shared_ui/share"));
    EXPECT_FALSE(player.Press("share")) << "no screen has requested the button";
    Share::ActiveButton(nullptr, Share::SCREEN_TYPE::GACHA_RESULT);
    player.Run();
    for (const bool succeeds : {false, true}) {
        FakeShareSheet::succeeds = succeeds, FakeShareSheet::sharedImages = 0;
        Press("share");
        EXPECT_EQ(FakeShareSheet::sharedImages, 1);
        EXPECT_EQ(FakeShareSheet::sharedText.find(' '), std::string::npos);
        // The server is told only about successful sharing; either way the button must be visible
        // again afterwards.
        EXPECT_EQ(TakeMethods(), succeeds ? "share " : "");
        EXPECT_TRUE(player.scene.root.Find("share")->visible);
    }
    auto& shareView = *player.scene.root.GetInChildren<Share>();
    shareView.Hide();
    EXPECT_FALSE(shareView.object().isSelfActive());
    shareView.Show();
    EXPECT_TRUE(shareView.object().isSelfActive());
    Share::HideButton();
    EXPECT_FALSE(player.Press("share"));

    // Lets half a second pass first, so that the button can react to what was opened or closed.
    const auto isVisible = [this] { return player.Run(0.5), player.scene.root.Find("share")->isActive(); };
    Popup* requestingPopup = Popup::Open("Popup_Notice_1Btn", MessagePopup::Param{});
    Share::ActiveButton(requestingPopup);
    EXPECT_TRUE(isVisible());
    Popup* coveringPopup = Popup::Open("Popup_Notice_2Btn", MessagePopup::Param{});
    EXPECT_FALSE(isVisible());
    coveringPopup->Close();
    EXPECT_TRUE(isVisible());
    LoadingIndicator::Active();
    EXPECT_FALSE(isVisible());
    LoadingIndicator::Complete();
    EXPECT_TRUE(isVisible());
    player.scene.root.AddChild(host::LoadLayout("shared_ui/web_view")), FakeWebView::Install();
    ViewControl::showPage(WebViewType::Basic, "https://own.example", {});
    EXPECT_FALSE(isVisible()) << "a web page covers the button";
    WebviewManager::Hide();
    EXPECT_TRUE(isVisible());
    host::Service<host::WebView>() = std::make_unique<host::WebView>();
    requestingPopup->Abort();
    EXPECT_FALSE(isVisible()) << "the popup that requested the button is gone";
    host::Service<host::ShareSheet>() = std::move(originalShareSheet);

    // Declared before the subscription, so it outlives the callback that writes to it.
    std::string notifications;
    const auto subscription =
        ScreenLock::Add(Share::SCREEN_LOCK, [&](bool isCovered) { notifications += isCovered ? "1" : "0"; });
    Share::SetActive(true);
    EXPECT_TRUE(Share::IsActive());
    Share::SetActive(false);
    // One call per change: covered, then uncovered.
    EXPECT_EQ(notifications, "10");
}

}
