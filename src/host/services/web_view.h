#pragma once
#include "host/device/opening.h"
#include "host/draw/texture.h"
#include "host/services/service.h"

#include <functional>
#include <optional>
#include <string>

namespace velmorine::host {

// A page of the web above the game. There is one at a time: of the one before nobody hears any more.
class WebView {
public:
    virtual ~WebView() = default;
    struct Page {
        std::string url;
        std::string language;   // that the page is asked for: "ko", "ja", "en"
        bool isOwn = false;     // of the game's makers: only these may reach the game from a browser
        bool byItself = false;  // nobody has asked for it: it never opens a browser
        std::function<void(const std::string& text, const std::string& origin)> message;  // "https://a.example"
        std::function<void(const std::string& url)> failed;  // it is not there, and can be shown anew
        std::function<void()> hidden;                        // it has gone by itself
    };
    // Without the means for that, the player's browser opens it beside the game.
    virtual void Show(Page page);
    virtual bool isAbove() const { return false; }  // in the game, not in a browser: the page shown now, or the next
    virtual bool isOpening() const { return opening_.has_value(); }  // in a browser, if there is one
    virtual void Update();  // each frame while one is shown: its messages arrive
    virtual void Back() {}  // in the page's history
    virtual void Hide() { opening_.reset(); }
    virtual void Rest() {}  // lets go of what it keeps ready for the next page

    // For who draws it in the game, and hands on what the player does there: see PageArea.
    virtual bool hasPicture() const { return false; }
    // `area` is where it lies, in pixels of the window; `zoom` of them make one of the page's.
    virtual std::shared_ptr<const Texture> Picture(const Rect& /*area*/, float /*zoom*/) { return nullptr; }
    virtual void Tell(const std::string& /*what the player does*/) {}

protected:
    void Await(Opening opening, std::function<void(bool isOpen)> known);

private:
    std::optional<Opening> opening_;
    std::function<void(bool isOpen)> known_;
};

}
