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
        host::Device::onOpenUrl = [this](const std::string& url) { opened = url; };
    }
    ~BrowserTest() override { host::Device::onOpenUrl = {}; }

    void Show(const std::string& url, bool isOwn = true) {
        view.Show({.url = url,
                   .language = "ko",
                   .isOwn = isOwn,
                   .onMessage = [this](auto& text, auto& origin) { heard += text + " of " + origin + ", "; },
                   .onHidden = [this] { heard += "hidden"; }});
    }
    struct Endpoint {
        std::string address, key;
    };
    static Endpoint Read(const std::string& address, const char* pattern) {
        std::smatch found;
        if (!std::regex_match(address, found, std::regex(pattern))) return ADD_FAILURE() << address, Endpoint{};
        return {found[1], found[2]};
    }
    static httplib::Result Go(const Endpoint& endpoint) {
        return PatientClient("http://" + endpoint.address).Get("/" + endpoint.key);
    }
    static int Say(const Endpoint& endpoint, const std::string& text) {
        const httplib::Headers headers{{"Origin", "https://a.example"}};
        const auto answer =
            PatientClient("http://" + endpoint.address).Post("/" + endpoint.key, headers, text, "text/plain");
        return answer ? answer->status : 0;
    }
    std::string Heard(double seconds = 0) {
        Clock::Advance(seconds);
        view.Update();
        return std::exchange(heard, "");
    }

    // The URL opened in the browser. Other programs can see it, so it works only once.
    static constexpr const char* entryPattern = "http://([\\d.:]+)/(\\w{32})";
    LogListener log;
    BrowserView view;
    std::string opened, heard;
};

TEST_F(BrowserTest, PagesSendMessagesWithTheirOwnKey) {
    Show("https://a.example/p?req=secret#news");
    const Endpoint entry = Read(opened, entryPattern);
    const auto redirect = Go(entry);
    ASSERT_TRUE(redirect);
    EXPECT_EQ(redirect->status, 302);
    const Endpoint endpoint = Read(redirect->get_header_value("Location"),
                                   "https://a\\.example/p\\?req=secret&in=ko#news&game=([\\d.:]+)/(\\w{32})");
    EXPECT_EQ(Go(entry)->status, 410) << "the address works only once";
    EXPECT_EQ(Go(endpoint)->status, 410);

    EXPECT_EQ(Say(endpoint, "le"), 204);
    EXPECT_EQ(Say(entry, "lf"), 410);
    EXPECT_EQ(Say({endpoint.address, std::string(32, '0')}, "lf"), 410);
    EXPECT_EQ(Heard(), "le of https://a.example, ");

    Say(endpoint, "bye"), Heard();
    Say(endpoint, "ls");
    EXPECT_EQ(Heard(60), "ls of https://a.example, ") << "the player has opened another page in the same tab";
    Say(endpoint, "bye"), Heard();
    EXPECT_EQ(Heard(60), "hidden");
    EXPECT_EQ(Say(endpoint, "le"), 410);
    EXPECT_EQ(log.lines.find("secret"), std::string::npos);
    EXPECT_EQ(log.lines.find(endpoint.key), std::string::npos);

    Show("https://a.example"), Show("https://b.example", false);
    EXPECT_EQ(opened, "https://b.example");
    EXPECT_EQ(Heard(), "hidden") << "the game doesn't wait for this page";
}

TEST_F(BrowserTest, OtherUsersCannotOpenPage) {
    SKIP_UNLESS_ROOT();
    Show("https://a.example/p?req=secret");
    const Endpoint entry = Read(opened, entryPattern);
    AsAnotherUser([&] { EXPECT_FALSE(Go(entry)); });
    EXPECT_EQ(Go(entry)->status, 302);
}

}
