/*
 * Shows pages in the player's browser and turns the outcome into the page's callbacks. Show stores
 * an Opening and a callback, and Update calls the callback once the Opening is over.
 */
#include "host/services/web_view.h"

#include "foundation/log.h"
#include "host/device/device.h"

namespace velmorine::host {

void WebView::Show(Page page) {
    // The log must not contain the URL's parameters, because they may include the player's login data.
    Log("web view: {}", page.url.substr(0, page.url.find('?')));
    const bool usesBrowser = !page.isUnrequested && page.url.starts_with("http");
    // Nothing is opened for an unrequested page, which counts as a success, or for a URL that
    // isn't http, which counts as a failure.
    WaitForBrowser(usesBrowser ? Device::OpenUrl(page.url) : Opening(page.isUnrequested), [page](bool isBrowserOpen) {
        if (!isBrowserOpen && page.onFailed) page.onFailed(page.url);
        else if (page.onHidden) page.onHidden();
    });
}

void WebView::WaitForBrowser(Opening opening, std::function<void(bool isBrowserOpen)> onResult) {
    opening_ = std::move(opening), onBrowserResult_ = std::move(onResult);
    // The qualified name skips overrides in derived classes. A result that is already known is
    // delivered immediately.
    WebView::Update();
}

void WebView::Update() {
    if (!opening_ || !opening_->IsOver()) return;
    // Both members are emptied before the callback runs, because it may call Show again and store
    // new ones.
    const bool isBrowserOpen(*std::exchange(opening_, {}));
    std::exchange(onBrowserResult_, {})(isBrowserOpen);
}

}
