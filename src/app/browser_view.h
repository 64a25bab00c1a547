#pragma once
#include "host/services/web_view.h"

namespace velmorine {

// Opens web pages in the player's browser. The game's own pages can send messages to the game: their address ends with
// "game=127.1.2.3:1234/key", and they post to http://127.1.2.3:1234/key. Only the current user's programs can connect,
// and each page gets a new key. A page sends "bye" when the player leaves it.
class BrowserView : public host::WebView {
public:
    BrowserView();
    ~BrowserView() override;
    void Show(Page page) override;
    void Update() override;
    void Hide() override;
    bool isOpen() const { return !page_.url.empty(); }

private:
    struct MessageEndpoint;
    std::unique_ptr<MessageEndpoint> endpoint_;  // created for the first page that can send messages
    Page page_;
    int pageId_ = 0;         // changes when the page is replaced or hidden
    double leaveTime_ = -1;  // Clock::real when the page sent "bye"; -1 if it is still open
};

}
