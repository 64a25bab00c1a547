/*
 * Sends web requests to a small HTTP server running in the same process and checks bodies,
 * headers, errors, proxy rules and time limits. The server listens on its own thread at a free
 * local port, and its handlers either answer at once or block until the fixture ends. Requests
 * make progress when the scene runs a frame, and Web::maxWait lets that frame wait in real time
 * for an answer. Environment variables and maxWait are shared by the whole process, so they are
 * reset after use.
 */
#include "host/object/scene.h"
#include "host/web/web_request.h"
#include "support/patience.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <fstream>
#include <thread>

namespace velmorine::host {

class WebTest : public testing::Test {
protected:
    WebTest() {
        // Returns the X-Key header as "Status", so that a test can see which header value really
        // arrived.
        server.Post("/echo", [](const httplib::Request& request, httplib::Response& response) {
            response.set_header("Status", request.get_header_value("X-Key"));
            response.set_content(request.body, "text/plain");
        });
        server.Get("/a place/무대", [](const httplib::Request&, httplib::Response& response) {
            response.set_content("found", "text/plain");
        });
        server.Get("/moved", [](const httplib::Request&, httplib::Response& response) {
            response.set_redirect("/a%20place/%EB%AC%B4%EB%8C%80");
        });
        server.Get("/thief", [](const httplib::Request&, httplib::Response& response) {
            response.set_redirect("file:///etc/hostname");
        });
        // The test server also serves as a proxy. Requests to a proxy contain the whole URL.
        server.Get("http://.*", [](const httplib::Request&, httplib::Response& response) {
            response.set_content("by a proxy", "text/plain");
        });
        server.Get("/never", [this](const httplib::Request&, httplib::Response&) {
            while (!isEnding) std::this_thread::yield();
        });
        server.set_keep_alive_max_count(1);  // otherwise, idle connections would delay stop()
        port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();  // otherwise stop() could come too early and be ignored
    }
    ~WebTest() {
        // isEnding must be set before the server stops, because the /never handlers loop until
        // then and join() would wait for them.
        Web::maxWait = 0, isEnding = true;
        server.stop();
        thread.join();
    }
    std::string Url(const std::string& path) { return "http://127.0.0.1:" + std::to_string(port) + path; }
    void Wait(const WebRequest& request) {
        // With this limit, the single frame below has to be enough for the request to finish.
        Web::maxWait = timeoutSeconds;
        scene.RunFrame(0.1);
        ASSERT_TRUE(request.isFinished());
    }

    httplib::Server server;
    std::thread thread;
    // Atomic, because the test's thread sets it while server threads read it.
    std::atomic<bool> isEnding = false;
    int port;
    Scene scene;
};

TEST_F(WebTest, SendsAndReceivesBytes) {
    // The explicit length keeps the zero byte; without it the string would end after "a".
    const std::string sentBody("a\0b", 3);
    std::string receivedBody, status;
    Web::maxWait = timeoutSeconds;
    scene.routines.Start([&]() -> Routine {
        WebRequest request({.url = Url("/echo"), .postBody = sentBody, .headers = {{"X-Key", "1\r\nX-Other: 2"}}});
        co_await request;
        // The different capitals check that header names are compared without regard to case.
        receivedBody = request.body(), status = request.header("STATUS");
    });
    scene.RunFrame(0.1);
    EXPECT_EQ(receivedBody, sentBody);
    EXPECT_EQ(status, "1X-Other: 2");  // a line break doesn't start another header
}

TEST_F(WebTest, DescribesErrors) {
    // The file really exists, so the request for it can fail only because of its protocol.
    std::ofstream(testing::TempDir() + "a file") << "in a file";
    // error is a part of the expected message, and an empty one means success. "rotocol" lacks its
    // first letter so that either capitalization matches. The redirect to a file: address isn't
    // followed, which leaves the status at 302.
    const struct {
        std::string url, body;
        int status;
        const char* error;
    } cases[] = {
        {Url("/a place/무대"), "found", 200, ""},
        {Url("/moved"), "found", 200, ""},
        {Url("/nowhere"), "", 404, "404"},
        {Url("/thief"), "", 302, "rotocol"},
        {"file://" + testing::TempDir() + "a file", "", 0, "rotocol"},
        {"http://127.0.0.1:1/", "", 0, "connect"},
        {"gopher://127.0.0.1/", "", 0, "rotocol"},
        {"", "", 0, "URL"},
    };
    for (auto& [url, body, status, error] : cases) {
        WebRequest request({.url = url});
        Wait(request);
        EXPECT_EQ(request.body(), body) << url;
        EXPECT_EQ(request.status(), status) << url;
        EXPECT_EQ(request.error().empty(), !*error) << url << ": " << request.error();
        // An empty text is found in every string, so this check passes by itself in the successful
        // cases.
        EXPECT_NE(request.error().find(error), std::string::npos) << url << ": " << request.error();
        EXPECT_EQ(request.progress(), request.hasResponse() ? 1 : 0) << url;
    }
}

TEST_F(WebTest, BypassesProxyForThisMachine) {
    // The proxy is the test server itself. A request sent through it is answered with "by a
    // proxy", even for hosts that don't exist.
    setenv("http_proxy", Url("").c_str(), true);
    // Addresses of this machine go direct whatever no_proxy says, also after a redirect. Nothing
    // answers at [::1]:1 or at a.invalid, so an empty body there shows that the proxy was
    // bypassed.
    const struct {
        std::string url;
        const char *noProxy, *body;
    } cases[] = {
        {Url("/moved"), "", "found"},
        {"http://localhost:" + std::to_string(port) + "/moved", "other.invalid", "found"},
        {"http://[::1]:1/", "", ""},
        {"http://a.invalid/", "other.invalid", "by a proxy"},
        {"http://a.invalid/", "other.invalid, a.invalid", ""},
        {"http://a.invalid/", "*", ""},
    };
    for (auto& [url, noProxy, body] : cases) {
        setenv("no_proxy", noProxy, true);
        WebRequest request({.url = url});
        Wait(request);
        EXPECT_EQ(request.body(), body) << url << " " << noProxy;
    }
    // Both variables would otherwise affect the requests of later tests in this process.
    unsetenv("http_proxy"), unsetenv("no_proxy");
}

TEST_F(WebTest, MeasuresTimeLimitByGameClock) {
    WebRequest limitedRequest({.url = Url("/never"), .timeLimit = 10}), unlimitedRequest({.url = Url("/never")});
    // The limit of 10 counts the seconds passed to RunFrame(): 9.9 is still below it, and 0.2 more
    // exceeds it. Without a limit, even 1000 seconds don't end the request.
    scene.RunFrame(9.9);
    EXPECT_FALSE(limitedRequest.isFinished());
    scene.RunFrame(0.2);
    EXPECT_TRUE(limitedRequest.isFinished());
    EXPECT_NE(limitedRequest.error().find("imeout"), std::string::npos) << limitedRequest.error();
    scene.RunFrame(1000);
    EXPECT_FALSE(unlimitedRequest.isFinished());
}

}
