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

constexpr size_t longestMessage = 1 << 16, mostMessages = 64;  // bytes; messages queued for the next frame
constexpr double timeToTurnPage = 3;                           // seconds after "bye" for the site's next page to load

std::string NewKey() {
    std::random_device random;
    return fmt::format("{:08x}{:08x}{:08x}{:08x}", random(), random(), random(), random());
}

}

struct BrowserView::Door {
    struct Said {
        std::string text, origin;
    };
    std::string place;  // the address it listens on; empty if that failed
    std::mutex turn;
    std::string entry, target;  // `entry` redirects to `target` only once, because that can contain the player's login
    std::string key;            // for messages; empty while no page is shown
    std::vector<Said> said;
    server::LocalServer http{4};  // must be the last member: its handlers use the others

    Door() {
        http.set_payload_max_length(longestMessage);
        http.set_read_timeout(1), http.set_write_timeout(1);
        http.Get("/(\\w+)", [this](const httplib::Request& request, httplib::Response& response) {
            const std::lock_guard lock(turn);
            if (entry.empty() || request.matches[1] != entry) return void(response.status = 410);
            entry.clear();
            response.set_redirect(target);
            response.set_header("Cache-Control", "no-store"), response.set_header("Referrer-Policy", "no-referrer");
        });
        http.Post("/(\\w+)", [this](const httplib::Request& request, httplib::Response& response) {
            const std::string origin = request.get_header_value("Origin");
            response.set_header("Access-Control-Allow-Origin", origin.empty() ? "null" : origin);
            const std::lock_guard lock(turn);
            if (key.empty() || request.matches[1] != key || said.size() >= mostMessages)
                return void(response.status = 410);
            said.push_back({request.body, origin});
            response.status = 204;
        });
        // Browsers send this preflight request before a web page may access the local machine.
        http.Options("/(\\w+)", [](const httplib::Request& request, httplib::Response& response) {
            response.set_header("Access-Control-Allow-Origin", request.get_header_value("Origin"));
            response.set_header("Access-Control-Allow-Private-Network", "true");
            response.status = 204;
        });
        if (!(place = http.Bind(0)).empty()) http.Run();
    }

    std::string Open(std::string url, const std::string& language) {  // returns the address for the browser
        const size_t end = std::min(url.find('#'), url.size());
        url.insert(end, (url.find('?') < end ? "&in=" : "?in=") + language);  // the browser's language may differ
        const std::lock_guard lock(turn);
        entry = NewKey(), key = NewKey(), said.clear();
        target = fmt::format("{}{}game={}/{}", url, url.find('#') == url.npos ? '#' : '&', place, key);
        return fmt::format("http://{}/{}", place, entry);
    }
    void Close() {
        const std::lock_guard lock(turn);
        entry.clear(), key.clear(), said.clear();
    }
    std::vector<Said> Take() {
        const std::lock_guard lock(turn);
        return std::exchange(said, {});
    }
};

BrowserView::BrowserView() = default;
BrowserView::~BrowserView() = default;

void BrowserView::Show(Page page) {
    Hide();
    if (!page.isOwn || page.isUnrequested) return host::WebView::Show(std::move(page));
    Log("opening the web page {}", page.url.substr(0, page.url.find('?')));
    if (!door_) door_ = std::make_unique<Door>();
    page_ = std::move(page);
    WaitForBrowser(!door_->place.empty() ? host::Device::OpenAddress(door_->Open(page_.url, page_.language))
                                         : host::Opening(false),
                   [failed = page_.failed, url = page_.url](bool isOpen) {
                       if (!isOpen && failed) failed(url);
                   });
}

void BrowserView::Update() {
    const int showing = showing_;
    host::WebView::Update();
    if (!door_ || showing != showing_) return;
    for (auto& [text, origin] : door_->Take()) {
        leftAt_ = text == "bye" ? host::Clock::real : -1;
        if (const auto message = page_.message; message && text != "bye") message(text, origin);
        if (showing != showing_) return;  // the page was replaced or hidden
    }
    if (leftAt_ < 0 || host::Clock::real - leftAt_ < timeToTurnPage) return;
    const auto hidden = page_.hidden;
    Hide();
    if (hidden) hidden();
}

void BrowserView::Hide() {
    host::WebView::Hide();
    if (page_.url.empty()) return;
    ++showing_, leftAt_ = -1, page_ = {};
    if (door_) door_->Close();
    if (SDL_Window* window = host::Window::Current()) SDL_RaiseWindow(window);  // the player continues in the game
}

}
