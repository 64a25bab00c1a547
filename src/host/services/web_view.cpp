#include "host/services/web_view.h"

#include "foundation/log.h"
#include "host/device/device.h"

namespace velmorine::host {

void WebView::Show(Page page) {
    Log("web view: {}", page.url.substr(0, page.url.find('?')));  // what follows can hold the player's login
    const bool isOpened = !page.byItself && page.url.starts_with("http") && Device::OpenAddress(page.url);
    if (!isOpened && !page.byItself && page.failed) page.failed(page.url);
    else if (page.hidden) page.hidden();
}

}
