#pragma once
#include "host/device/opening.h"
#include "host/draw/texture.h"
#include "host/services/service.h"

#include <functional>
#include <optional>
#include <string>

namespace velmorine::host {

// Shows web pages. Opening a new page replaces the current one and drops its callbacks.
class WebView {
public:
    virtual ~WebView() = default;
    struct Page {
        std::string url;
        std::string language;  // preferred language of the page: "ko", "ja" or "en"
        // Whether the page was made for this game. In a browser, other pages can't send messages to the game.
        bool isOwn = false;
        // Whether the page appears without the player asking for it. Such a page never opens in a browser.
        bool isUnrequested = false;
        // Called when the page sends a message. `origin` is the sender's site, such as "https://a.example". In the
        // game, also called with an empty `origin` when the page starts or finishes loading.
        std::function<void(const std::string& text, const std::string& origin)> onMessage;
        // Called if the page couldn't be loaded or has stopped working. To retry, call `Show` again.
        std::function<void(const std::string& url)> onFailed;
        // Called when the player has left a page in the browser. If that can't be detected, called as soon as the page
        // has opened. Also called for an unrequested page that could only be shown in a browser.
        std::function<void()> onHidden;
    };
    // Shows the page in the game or, if that isn't possible, in the player's browser.
    virtual void Show(Page page);
    // Whether the current page appears in the game instead of a browser. Without a page, whether the next one should.
    virtual bool isInGame() const { return false; }
    virtual bool isOpening() const { return opening_.has_value(); }  // whether a browser is being started
    virtual void Update();  // calls the page's callbacks; call this each frame while a page is shown
    virtual void Back() {}  // returns to the previous page; has no effect in a browser
    virtual void Hide() { opening_.reset(); }
    virtual void FreeResources() {}

    // These functions only have an effect if pages appear in the game.
    virtual bool hasPicture() const { return false; }
    // `area` is where to show the page, in window pixels. `zoom` is the number of window pixels per page pixel.
    virtual std::shared_ptr<const Texture> RequestPicture(const Rect& /*area*/, float /*zoom*/) { return nullptr; }
    virtual void SendMessage(const std::string& /*message*/) {}  // sends the player's input, such as "type a"

protected:
    void WaitForBrowser(Opening opening, std::function<void(bool isBrowserOpen)> onResult);

private:
    std::optional<Opening> opening_;
    std::function<void(bool isBrowserOpen)> onBrowserResult_;
};

}
