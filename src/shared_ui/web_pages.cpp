/*
 * Opens web pages after a delay, on request or as the web notice. OpenWebBrowser() queues a
 * coroutine that blocks touches, resolves the URL and passes web pages to showPage. If the URL
 * isn't a web page or there is no web view, the caller's `onHide` still runs, so a sequence that
 * waits for it continues.
 */
#include "basic/urls_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "foundation/log.h"
#include "network/network_control.h"
#include "shared_ui/links/deep_link.h"
#include "shared_ui/view_control.h"
#include "shared_ui/web/webview_manager.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/wait.h"
#include "state/lobby/message_control.h"

namespace velmorine {

ViewControl::ShowPage ViewControl::showPage = [](WebViewType type, const std::string& url,
                                                 std::function<void()> onHidden) {
    // `onHidden` must not be empty, since it is called here without a test.
    if (!WebView::Instance) return onHidden();
    WebView::SelectRoot(type);
    WebviewManager::Show(url, std::move(onHidden), type == WebViewType::Greeting);
};

// Parameters are taken by value because the coroutine outlives the call that created it.
static host::Routine OpenPageAfterDelay(std::string url, WebViewType type, float delay, bool useIndicator,
                                        std::function<void()> onHide) {
    if (useIndicator) LoadingIndicator::Active();
    co_await Wait::BlockTouches(delay);
    if (useIndicator) LoadingIndicator::Complete();
    url = CheckUri::ToURI(URLsControl::FindUrl(url));
    // Wraps `onHide`, which may be empty, in a function that can always be called.
    const auto notifyCaller = [onHide] {
        if (onHide) onHide();
    };
    if (DeepLink(url).IsWebPage()) co_return ViewControl::showPage(type, url, notifyCaller);
    if (!url.empty()) Log("not a web page: {}", UriQuery::ExtractHeadText(url));
    notifyCaller();
}

void ViewControl::OpenWebBrowser(const std::string& url, WebViewType type, float delay, bool useIndicator,
                                 std::function<void()> onHide) {
    CoroutineTaskManager::AddTask(OpenPageAfterDelay(url, type, delay, useIndicator, std::move(onHide)));
}

void ViewControl::OpenWebNotice() {
    const std::string& address = NetworkControl::manifest.WebNoticeAddress;
    if (address.empty()) return;
    constexpr float delaySeconds = 1;
    OpenWebBrowser(address, WebViewType::Notice, delaySeconds, /*useIndicator=*/true, [] {
        // The callback is an ordinary function and can't await, so the request runs as a new task
        // after the notice closes.
        CoroutineTaskManager::AddTask([]() -> host::Routine { co_await MessageControl::GetUnreadWebNoticeMessage(); });
    });
}

}
