#include "app/browser_view.h"

#include "foundation/log.h"
#include "host/device/device.h"
#include "host/draw/window.h"
#include "host/time/clock.h"
#include "server/local_server.h"

#include <SDL2/SDL.h>
#include <fmt/format.h>

#include <mutex>
#include <random>
#include <utility>

namespace velmorine {
namespace {

// Maximum size of a message in bytes, and maximum number of messages waiting to be handled.
constexpr size_t maxMessageSize = 1 << 16, maxPendingMessages = 64;
// Seconds to wait for the next page after the player has left one. If none opens, the page counts as closed.
constexpr double nextPageTimeout = 3;

std::string MakeRandomKey() {
    std::random_device random;
    return fmt::format("{:08x}{:08x}{:08x}{:08x}", random(), random(), random(), random());
}

}

struct BrowserView::MessageEndpoint {
    struct PageMessage {
        std::string text, origin;
    };
    std::string address;  // address of this local server; empty if it couldn't start
    std::mutex mutex;
    // The browser opens a temporary address that redirects to `targetUrl` only once, because that URL may contain the
    // player's login data.
    std::string redirectKey, targetUrl;
    std::string messageKey;  // authenticates messages from the page; empty while no page is shown
    std::vector<PageMessage> messages;
    server::LocalServer localServer{4};  // declared last, because its threads use the other members

    MessageEndpoint() {
        localServer.set_payload_max_length(maxMessageSize);
        localServer.set_read_timeout(1), localServer.set_write_timeout(1);
        localServer.Get("/(\\w+)", [this](const httplib::Request& request, httplib::Response& response) {
            const std::lock_guard lock(mutex);
            if (redirectKey.empty() || request.matches[1] != redirectKey) return void(response.status = 410);
            redirectKey.clear();
            response.set_redirect(targetUrl);
            response.set_header("Cache-Control", "no-store"), response.set_header("Referrer-Policy", "no-referrer");
        });
        localServer.Post("/(\\w+)", [this](const httplib::Request& request, httplib::Response& response) {
            const std::string origin = request.get_header_value("Origin");
            response.set_header("Access-Control-Allow-Origin", origin.empty() ? "null" : origin);
            const std::lock_guard lock(mutex);
            if (messageKey.empty() || request.matches[1] != messageKey || messages.size() >= maxPendingMessages)
                return void(response.status = 410);
            messages.push_back({request.body, origin});
            response.status = 204;
        });
        // Some browsers first send an OPTIONS request, to ask whether a web page may access this computer.
        localServer.Options("/(\\w+)", [](const httplib::Request& request, httplib::Response& response) {
            response.set_header("Access-Control-Allow-Origin", request.get_header_value("Origin"));
            response.set_header("Access-Control-Allow-Private-Network", "true");
            response.status = 204;
        });
        if (!(address = localServer.Bind(0)).empty()) localServer.Run();
    }

    // Returns the URL to open in the browser.
    std::string PrepareRedirect(std::string url, const std::string& language) {
        const size_t fragmentStart = std::min(url.find('#'), url.size());
        // Tells the page the game's language, because the browser's may differ.
        url.insert(fragmentStart, (url.find('?') < fragmentStart ? "&in=" : "?in=") + language);
        const std::lock_guard lock(mutex);
        redirectKey = MakeRandomKey(), messageKey = MakeRandomKey(), messages.clear();
        targetUrl = fmt::format("{}{}game={}/{}", url, url.find('#') == url.npos ? '#' : '&', address, messageKey);
        return fmt::format("http://{}/{}", address, redirectKey);
    }
    void ForgetPage() {
        const std::lock_guard lock(mutex);
        redirectKey.clear(), messageKey.clear(), messages.clear();
    }
    std::vector<PageMessage> TakeMessages() {
        const std::lock_guard lock(mutex);
        return std::exchange(messages, {});
    }
};

BrowserView::BrowserView() = default;
BrowserView::~BrowserView() = default;

void BrowserView::Show(Page page) {
    Hide();
    if (!page.isOwn || page.isUnrequested) return host::WebView::Show(std::move(page));
    Log("opening the web page {}", page.url.substr(0, page.url.find('?')));
    if (!endpoint_) endpoint_ = std::make_unique<MessageEndpoint>();
    page_ = std::move(page);
    WaitForBrowser(!endpoint_->address.empty()
                       ? host::Device::OpenUrl(endpoint_->PrepareRedirect(page_.url, page_.language))
                       : host::Opening(false),
                   [onFailed = page_.onFailed, url = page_.url](bool isOpened) {
                       if (!isOpened && onFailed) onFailed(url);
                   });
}

void BrowserView::Update() {
    const int pageId = pageId_;
    host::WebView::Update();
    if (!endpoint_ || pageId != pageId_) return;
    for (auto& [body, origin] : endpoint_->TakeMessages()) {
        leaveTime_ = body == "bye" ? host::Clock::realTime : -1;
        if (const auto onMessage = page_.onMessage; onMessage && body != "bye") onMessage(body, origin);
        if (pageId != pageId_) return;  // the page has been replaced or hidden
    }
    if (leaveTime_ < 0 || host::Clock::realTime - leaveTime_ < nextPageTimeout) return;
    const auto onHidden = page_.onHidden;
    Hide();
    if (onHidden) onHidden();
}

void BrowserView::Hide() {
    host::WebView::Hide();
    if (page_.url.empty()) return;
    ++pageId_, leaveTime_ = -1, page_ = {};
    if (endpoint_) endpoint_->ForgetPage();
    // Brings the game back to the front, because the browser's window may cover it.
    if (SDL_Window* window = host::Window::Current()) SDL_RaiseWindow(window);
}

}
