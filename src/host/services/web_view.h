#pragma once
#include "host/device/opening.h"
#include "host/draw/texture.h"
#include "host/services/service.h"

#include <functional>
#include <optional>
#include <string>

namespace velmorine::host {

// Shows web pages. A new page replaces the previous one, whose callbacks are then no longer called.
class WebView {
public:
    virtual ~WebView() = default;
    struct Page {
        std::string url;
        std::string language;  // preferred language of the page: "ko", "ja" or "en"
        // Whether the page was made for this game; other pages can't send messages from a browser.
        bool isOwn = false;
        // Whether the page appears without the player's request; it then never opens in a browser.
        bool isUnrequested = false;
        // Called when the page sends a message. `origin` is the page's site, such as "https://a.example".
        std::function<void(const std::string& text, const std::string& origin)> onMessage;
        // Called if the page couldn't be loaded or has stopped working; call `Show` again to retry.
        std::function<void(const std::string& url)> onFailed;
        // Called when the player has left a page in the browser, or earlier if that can't be detected. Also called if
        // an unrequested page isn't shown.
        std::function<void()> onHidden;
    };
    // Shows the page in the game or, if that isn't possible, in the player's browser.
    virtual void Show(Page page);
    // Whether the current or next page appears in the game instead of a browser.
    virtual bool isInGame() const { return false; }
    virtual bool isOpening() const { return opening_.has_value(); }  // whether a browser is being started
    virtual void Update();  // calls the page's callbacks; call this each frame while a page is shown
    virtual void Back() {}  // returns to the previous page
    virtual void Hide() { opening_.reset(); }
    virtual void FreeResources() {}

    // These functions only do something if pages appear in the game.
    virtual bool hasPicture() const { return false; }
    // `area` is the area of the page in window pixels. `zoom` is the number of window pixels for each pixel of the
    // page.
    virtual std::shared_ptr<const Texture> Picture(const Rect& /*area*/, float /*zoom*/) { return nullptr; }
    virtual void SendMessage(const std::string& /*message*/) {}  // sends the player's input, such as "type a"

protected:
    void WaitForBrowser(Opening opening, std::function<void(bool isBrowserOpen)> onResult);

private:
    std::optional<Opening> opening_;
    std::function<void(bool isBrowserOpen)> onBrowserResult_;
};

}
