#pragma once
#include "app/browser_view.h"
#include "app/web_program.h"

#include <optional>

namespace velmorine {

// Pages appear in the game: a program beside it, which starts with the first one, draws them. Where it can't, or a page
// stays blank, the player's browser shows them.
class PageView : public host::WebView {
public:
    void Show(Page page) override;
    bool isAbove() const override;
    bool isOpening() const override { return browser_.isOpening(); }
    void Update() override;
    void Back() override { Tell("back"); }
    void Hide() override;
    void Rest() override;

    bool hasPicture() const override { return isDrawn_; }
    std::shared_ptr<const host::Texture> Picture(const host::Rect& area, float zoom) override;
    void Tell(const std::string& what) override;

    // Milliseconds that a page may be blank for, and that the program may be silent for.
    static inline int64_t timeToDraw = 10'000, timeToAnswer = 10'000;

private:
    void Take(const std::string& word, const std::string& rest);
    void TakePicture(int width, int height);
    void TellSize();
    void GiveUp(const char* why);
    Page Forget();  // gives it

    std::optional<WebProgram> program_;
    BrowserView browser_;
    Page page_;                             // the one that the program shows
    int showing_ = 0;                       // counts them
    int unheard_ = 0;                       // of these, what the program has not begun with yet
    int64_t askedAt_ = 0, answeredAt_ = 0;  // whether it is still there
    std::optional<int64_t> blankSince_;     // this page; none once it was drawn, or can't be had

    host::Rect area_;
    float zoom_ = 1;
    std::shared_ptr<host::Texture> picture_;
    bool isDrawn_ = false;  // the picture shows this page
    host::Rect caret_;
    bool isTyping_ = false;
};

}
