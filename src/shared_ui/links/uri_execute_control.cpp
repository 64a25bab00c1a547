#include "shared_ui/links/uri_execute_control.h"

#include "engine_ext/coroutine_task_manager.h"
#include "foundation/log.h"
#include "shared_ui/links/hosts.h"
#include "shared_ui/view_control.h"

namespace velmorine {

static host::Routine Follow(const LinkHost& host, DeepLink link, std::function<void(bool)> callback) {
    const LinkResult isReached = co_await host.follow(std::move(link));
    if (isReached && callback) callback(*isReached);
}

void UriExecuteControl::OpenUri(const std::string& uri, std::function<void(bool)> callback,
                                std::function<void()> pageClosed) {
    DeepLink link(uri);
    if (link.IsWebPage()) {
        ViewControl::OpenWebBrowser(uri, WebViewType::Basic, 0.5f, true, std::move(pageClosed));
        if (callback) callback(true);
    } else if (const LinkHost* host = FindLinkHost(link)) {
        CoroutineTaskManager::AddTask(Follow(*host, std::move(link), std::move(callback)));
    } else {
        Log("unknown link: {}", UriQuery::ExtractHeadText(uri));
    }
}

bool UriExecuteControl::IsOpenScene(const std::string& uri) {
    const LinkHost* host = FindLinkHost(DeepLink(uri));
    return host && host->opensScene;
}

void URLSchemeReceiver::Receive(const std::string& url) {
    const size_t start = url.find(announcement);
    if (start != url.npos) strAnnounceReceived = url.substr(0, start) + url.substr(start + announcement.size());
}

void URLSchemeReceiver::Follow() {
    const std::string link = std::exchange(strAnnounceReceived, "");
    if (!link.empty()) UriExecuteControl::OpenUri(link);
}

}
