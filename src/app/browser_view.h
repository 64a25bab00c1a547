#pragma once
#include "host/services/web_view.h"

namespace velmorine {

// Opens web pages in the player's browser. The game's own pages can send messages back: their URL ends with
// "game=127.1.2.3:1234/key", and they send POST requests to http://127.1.2.3:1234/key. Each page gets a new key, and
// only programs of the current user can connect. A page sends "bye" when the player leaves it.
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
    int pageId_ = 0;         // changes whenever the page is replaced or hidden
    double leaveTime_ = -1;  // Clock::real when the page sent "bye"; -1 while it is open
};

}
