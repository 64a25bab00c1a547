#pragma once
#include "host/services/service.h"

#include <functional>
#include <string>
#include <vector>

namespace velmorine::host {

// A page of the web above the game. There is one at a time: of the one before nobody hears any more.
class WebView {
public:
    virtual ~WebView() = default;
    struct Page {
        std::string url;
        bool talks = false;                            // it may reach the game; any other is only shown
        int left = 0, top = 0, right = 0, bottom = 0;  // free pixels of the window
        std::vector<std::string> channels;             // on which it talks
        std::function<void(const std::string& text, const std::string& origin)> message;  // "https://a.example"
        std::function<void(const std::string& url)> failed;
        std::function<void()> hidden;  // it has gone by itself
    };
    // Without the means for that, the player's browser opens it beside the game, and it is hidden at once.
    virtual void Show(Page page);
    virtual bool isAbove() const { return false; }  // pages appear in the game, not in a browser
    virtual void Update() {}                        // each frame while one is shown: its messages arrive
    virtual void Back() {}                          // in the page's history
    virtual void Hide() {}
};

}
