#pragma once
#include "host/services/web_view.h"

namespace velmorine {

// Pages open in the player's browser. Those that may talk find a door to the game at the end of their address,
// "#game=127.1.2.3:1234/key", and post their messages to http://127.1.2.3:1234/key. Only the player's programs reach
// it, and each showing has a key of its own. A page says "bye" when it is left.
class BrowserView : public host::WebView {
public:
    BrowserView();
    ~BrowserView() override;
    void Show(Page page) override;
    void Update() override;
    void Hide() override;
    bool isOpen() const { return !page_.url.empty(); }

private:
    struct Door;
    std::unique_ptr<Door> door_;  // open from the first page that talks
    Page page_;
    int showing_ = 0;     // counts them
    double leftAt_ = -1;  // Clock::real; below 0 while the page is there
};

}
