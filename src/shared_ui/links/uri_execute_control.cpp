/*
 * Decides how a link is opened, and holds back the link that launched the game. OpenUri tries web
 * pages first and the in-game targets second. Receive stores a launch link, which waits until
 * Follow hands it to OpenUri.
 */
#include "shared_ui/links/uri_execute_control.h"

#include "engine_ext/coroutine_task_manager.h"
#include "foundation/log.h"
#include "shared_ui/links/hosts.h"
#include "shared_ui/view_control.h"

namespace velmorine {

// `link` is taken by value because the coroutine can outlive OpenUri's local variable; `linkHost`
// may be a reference because it lies in a static table.
static host::Routine FollowLink(const LinkHost& linkHost, DeepLink link, std::function<void(bool)> onOpened) {
    const LinkResult isOpened = co_await linkHost.follow(std::move(link));
    // Tests whether there is a result, not whether it is true, so false is reported as well.
    if (isOpened && onOpened) onOpened(*isOpened);
}

void UriExecuteControl::OpenUri(const std::string& uri, std::function<void(bool)> onOpened,
                                std::function<void()> onPageClosed) {
    DeepLink link(uri);
    if (link.IsWebPage()) {
        constexpr float delaySeconds = 0.5f;
        ViewControl::OpenWebBrowser(uri, WebViewType::Basic, delaySeconds, /*useIndicator=*/true,
                                    std::move(onPageClosed));
        // Reported right after the request to open the page, without waiting for it to load or
        // close.
        if (onOpened) onOpened(true);
    } else if (const LinkHost* linkHost = FindLinkHost(link)) {
        CoroutineTaskManager::AddTask(FollowLink(*linkHost, std::move(link), std::move(onOpened)));
    } else {
        Log("unknown link: {}", UriQuery::ExtractHeadText(uri));
    }
}

bool UriExecuteControl::IsOpenScene(const std::string& uri) {
    const LinkHost* linkHost = FindLinkHost(DeepLink(uri));
    return linkHost && linkHost->opensScene;
}

void URLSchemeReceiver::Receive(const std::string& url) {
    const size_t prefixStart = url.find(launchPrefix);
    if (prefixStart != url.npos)
        strAnnounceReceived = url.substr(0, prefixStart) + url.substr(prefixStart + launchPrefix.size());
}

void URLSchemeReceiver::Follow() {
    // Emptied before the link is opened, so each link is followed only once.
    const std::string link = std::exchange(strAnnounceReceived, "");
    if (!link.empty()) UriExecuteControl::OpenUri(link);
}

}
