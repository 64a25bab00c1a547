#pragma once
#include "host/device/opening.h"
#include "host/draw/texture.h"
#include "host/services/service.h"

#include <functional>
#include <optional>
#include <string>

namespace velmorine::host {

// Shows a web page on top of the game. A new page replaces the previous one, whose callbacks are no longer invoked.
class WebView {
public:
    virtual ~WebView() = default;
    struct Page {
        std::string url;
        std::string language;        // preferred language of the page: "ko", "ja" or "en"
        bool isOwn = false;          // published by the game's developers; others can't send messages from a browser
        bool isUnrequested = false;  // the player didn't ask for it, so it must not open a browser
        // Called for each message from the page. `origin` is like "https://a.example".
        std::function<void(const std::string& text, const std::string& origin)> message;
        std::function<void(const std::string& url)> failed;  // the page couldn't be loaded; call `Show` again to retry
        std::function<void()> hidden;                        // closed, or handed over to a browser, but not by `Hide`
    };
    // Opens the player's browser if the page can't be shown in the game.
    virtual void Show(Page page);
    // Whether the current or next page appears in the game instead of a browser.
    virtual bool isInGame() const { return false; }
    virtual bool isOpening() const { return opening_.has_value(); }  // whether a browser is being started for the page
    virtual void Update();  // receives the page's messages; call it each frame while a page is shown
    virtual void Back() {}  // goes back in the page's history
    virtual void Hide() { opening_.reset(); }
    virtual void FreeResources() {}  // frees resources kept for the next page

    // For PageArea, which draws the page in the game and passes on the player's input.
    virtual bool hasPicture() const { return false; }
    // `area` is the page's area in window pixels. `zoom` is the number of window pixels per page pixel.
    virtual std::shared_ptr<const Texture> Picture(const Rect& /*area*/, float /*zoom*/) { return nullptr; }
    virtual void Tell(const std::string& /*what the player does*/) {}

protected:
    void WaitForBrowser(Opening opening, std::function<void(bool isOpen)> onResult);

private:
    std::optional<Opening> opening_;
    std::function<void(bool isOpen)> onBrowserResult_;
};

}
