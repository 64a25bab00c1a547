#pragma once
#include "host/services/web_view.h"

namespace velmorine {

// Opens web pages in the player's browser. Pages made for the game can send messages back to it through a local server.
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
    std::unique_ptr<MessageEndpoint> endpoint_;  // receives messages from pages; null until a page can send any
    Page page_;
    int pageId_ = 0;         // changes whenever `page_` is replaced or hidden, so that Update() can detect this
    double leaveTime_ = -1;  // Clock::realTime when the player left the page; -1 while the page is open
};

}
