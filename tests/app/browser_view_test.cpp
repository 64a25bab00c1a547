/*
 * Plays the part of the browser to check how the game exchanges messages with a web page. Showing
 * a page of the game's own opens a local one-time address, which redirects to the real page and
 * hands it another key. The page posts messages with that key, and the view passes them on with
 * their origin until the page says goodbye and stays silent. The fixture collects the callbacks in
 * one string, so their order is checked too.
 */
#include "app/browser_view.h"

#include "host/device/device.h"
#include "host/time/clock.h"
#include "support/another_user.h"
#include "support/log_listener.h"
#include "support/patient_client.h"

#include <gtest/gtest.h>

#include <regex>

namespace velmorine {

using host::Clock;

// The test acts as the browser in which the game opens web pages.
struct BrowserTest : testing::Test {
    BrowserTest() {
        host::Device::onOpenUrl = [this](const std::string& url) { openedUrl = url; };
    }
    // The hook is global and refers to this fixture, so it must be cleared before the fixture is
    // gone.
    ~BrowserTest() override { host::Device::onOpenUrl = {}; }

    void Show(const std::string& url, bool isOwn = true) {
        view.Show({.url = url,
                   .language = "ko",
                   .isOwn = isOwn,
                   .onMessage = [this](auto& text, auto& origin) { events += text + " of " + origin + ", "; },
                   .onHidden = [this] { events += "hidden"; }});
    }
    struct Endpoint {
        std::string address, key;
    };
    // The whole address must match, so an unexpected extra part is a failure too. The two groups
    // of the pattern become the address and the key.
    static Endpoint ParseEndpoint(const std::string& address, const char* pattern) {
        std::smatch match;
        if (!std::regex_match(address, match, std::regex(pattern))) return ADD_FAILURE() << address, Endpoint{};
        return {match[1], match[2]};
    }
    static httplib::Result Get(const Endpoint& endpoint) {
        return PatientClient("http://" + endpoint.address).Get("/" + endpoint.key);
    }
    static int PostMessage(const Endpoint& endpoint, const std::string& text) {
        const httplib::Headers headers{{"Origin", "https://a.example"}};
        const auto response =
            PatientClient("http://" + endpoint.address).Post("/" + endpoint.key, headers, text, "text/plain");
        return response ? response->status : 0;
    }
    // Moves the clock first, so that the update sees the time as passed. Returns the events since
    // the last call and clears them.
    std::string TakeEvents(double seconds = 0) {
        Clock::Advance(seconds);
        view.Update();
        return std::exchange(events, "");
    }

    // The URL opened in the browser. Other programs can see it, so it works only once.
    static constexpr const char* entryPattern = "http://([\\d.:]+)/(\\w{32})";
    LogListener log;
    BrowserView view;
    std::string openedUrl, events;
};

TEST_F(BrowserTest, PagesSendMessagesWithTheirOwnKey) {
    // The URL has both a query and a fragment, because the redirect extends each: the language
    // joins the query, and the address and key join the fragment, which browsers don't send to the
    // web server.
    Show("https://a.example/p?req=secret#news");
    const Endpoint entry = ParseEndpoint(openedUrl, entryPattern);
    const auto redirect = Get(entry);
    ASSERT_TRUE(redirect);
    EXPECT_EQ(redirect->status, 302);
    const Endpoint endpoint = ParseEndpoint(redirect->get_header_value("Location"),
                                            "https://a\\.example/p\\?req=secret&in=ko#news&game=([\\d.:]+)/(\\w{32})");
    EXPECT_EQ(Get(entry)->status, 410) << "the address works only once";
    // The page's key is good for posting only, so opening it like a page is refused.
    EXPECT_EQ(Get(endpoint)->status, 410);

    EXPECT_EQ(PostMessage(endpoint, "le"), 204);
    EXPECT_EQ(PostMessage(entry, "lf"), 410);
    EXPECT_EQ(PostMessage({endpoint.address, std::string(32, '0')}, "lf"), 410);
    EXPECT_EQ(TakeEvents(), "le of https://a.example, ");

    // After "bye" the view waits before it reports the page as hidden. The "ls" that follows
    // cancels this, so 60 seconds later there is still no "hidden". The second "bye" gets no
    // successor, so the page is reported as hidden and its key stops working.
    PostMessage(endpoint, "bye"), TakeEvents();
    PostMessage(endpoint, "ls");
    EXPECT_EQ(TakeEvents(60), "ls of https://a.example, ") << "the player has opened another page in the same tab";
    PostMessage(endpoint, "bye"), TakeEvents();
    EXPECT_EQ(TakeEvents(60), "hidden");
    EXPECT_EQ(PostMessage(endpoint, "le"), 410);
    // Neither the page's query nor its key may end up in the log.
    EXPECT_EQ(log.lines.find("secret"), std::string::npos);
    EXPECT_EQ(log.lines.find(endpoint.key), std::string::npos);

    // A page that isn't the game's own is opened directly, without the local address. The single
    // "hidden" belongs to it, and the page it replaces reports nothing.
    Show("https://a.example"), Show("https://b.example", false);
    EXPECT_EQ(openedUrl, "https://b.example");
    EXPECT_EQ(TakeEvents(), "hidden") << "the game doesn't wait for this page";
}

TEST_F(BrowserTest, OtherUsersCannotOpenPage) {
    SKIP_UNLESS_ROOT();
    Show("https://a.example/p?req=secret");
    const Endpoint entry = ParseEndpoint(openedUrl, entryPattern);
    // Another user gets no response at all, not even an error status. The attempt must not use up
    // the one-time address, which still redirects the player afterwards.
    AsAnotherUser([&] { EXPECT_FALSE(Get(entry)); });
    EXPECT_EQ(Get(entry)->status, 302);
}

}
