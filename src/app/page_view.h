#pragma once
#include "app/browser_view.h"
#include "app/web_program.h"

#include <optional>

namespace velmorine {

// Shows web pages inside the game, drawn by a separate program. If that isn't possible, pages that the player requested
// open in their browser instead.
class PageView : public host::WebView {
public:
    void Show(Page page) override;
    bool isInGame() const override;
    bool isOpening() const override { return browser_.isOpening(); }
    void Update() override;
    void Back() override { SendMessage("back"); }
    void Hide() override;
    void FreeResources() override;

    bool hasPicture() const override { return isPictureCurrent_; }
    std::shared_ptr<const host::Texture> RequestPicture(const host::Rect& area, float zoom) override;
    void SendMessage(const std::string& message) override;

    // Milliseconds to wait for a page to appear, and for the program to respond.
    static inline int64_t drawTimeout = 10'000, responseTimeout = 10'000;

private:
    void HandleMessage(const std::string& type, const std::string& content);
    void UpdatePicture(int width, int height);
    void SendSize();
    void AbandonProgram(const char* reason);
    Page ClosePage();  // returns the closed page

    std::optional<WebProgram> program_;
    BrowserView browser_;
    Page page_;  // the page shown by the program
    // Changes whenever a page is closed, so that Update() can detect this.
    int pageId_ = 0;
    int pendingPageCount_ = 0;                         // number of pages that the program hasn't started to show yet
    int64_t lastPingTime_ = 0, lastResponseTime_ = 0;  // when the program was last checked, and when it last responded
    // When the game began to wait for the page's first image; empty once the page has been drawn or has failed.
    std::optional<int64_t> blankSince_;

    host::Rect area_;
    float zoom_ = 1;
    std::shared_ptr<host::Texture> picture_;
    bool isPictureCurrent_ = false;  // whether `picture_` shows the current page
    host::Rect caretArea_;
    bool isTyping_ = false;
};

}
