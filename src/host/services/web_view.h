#pragma once
#include "host/services/service.h"

#include <functional>
#include <string>
#include <vector>

namespace velmorine::host {

// A page of the web above the game.
class WebView {
public:
    virtual ~WebView() = default;
    struct Page {
        std::string url;
        int left = 0, top = 0, right = 0, bottom = 0;  // pixels of the window that stay free
        std::vector<std::string> channels;             // on which the page may talk to the game
        std::function<void(const std::string&)> message, failed;
        std::function<void()> hidden;  // once, however it goes away: flows wait for it
    };
    virtual void Show(
        Page page);  // without the means for that, the player's browser opens it, and it is hidden at once
    virtual bool shown() const { return false; }
    virtual bool isAbove() const { return false; }    // pages appear in the game, not in a browser
    virtual void Load(const std::string& /*url*/) {}  // another page in the one that is shown
    virtual void Back() {}                            // in the page's history
    virtual void Hide() {}
};

}
