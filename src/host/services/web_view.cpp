#include "host/services/web_view.h"

#include "foundation/log.h"

namespace velmorine::host {

void WebView::Show(Page page) {
    Log("web view: {}", page.url.substr(0, page.url.find('?')));  // what follows can hold the player's login
    if (page.hidden) page.hidden();
}

}
