#pragma once
#include "host/task/runner.h"

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace velmorine::host {

struct WebCall {
    std::string url;                      // must start with "http://" or "https://"
    std::optional<std::string> postBody;  // body of a POST request; std::nullopt for a GET request
    std::vector<std::pair<std::string, std::string>> headers;
    double timeLimit = 0;  // maximum duration in seconds; 0 for no limit
};

// An HTTP request. It starts on construction, and destroying it cancels it. Requests only finish in Web::Update(), on
// the main thread.
//     WebRequest request({.url = address});
//     co_await request;                          // or check isFinished() each frame
//     if (request.error().empty()) Use(request.body());
class WebRequest final : public Wait {
public:
    explicit WebRequest(WebCall call);
    WebRequest(WebRequest&&) noexcept;
    WebRequest& operator=(WebRequest&&) noexcept;
    ~WebRequest();

    bool isFinished() const;
    // Fraction of the response that has been downloaded; 0 while its size is unknown.
    float progress() const;
    // Describes why the request failed; a status of 400 or above counts as a failure. Empty if the request succeeded or
    // is still running.
    const std::string& error() const;
    // Whether a complete response has arrived, even if it reports an error.
    bool hasResponse() const;
    int status() const;  // HTTP status code, such as 200; 0 if there was no response
    // Returns a response header, or an empty string if it is missing. `name` isn't case-sensitive.
    std::string header(const std::string& name) const;
    const std::string& body() const;
    std::string TakeBody();

    bool await_ready() { return isFinished(); }
    bool IsOver() override { return isFinished(); }

private:
    friend class Web;
    struct Transfer;
    std::unique_ptr<Transfer> transfer_;
};

class Web {
public:
    static void Update();  // processes all requests; Scene::RunFrame() calls this

    // How many seconds a frame may wait for the results of requests and other background work. This is always 0 in the
    // game. Tests and benchmarks set it to get results in the next frame.
    static inline double maxWait = 0;

    // Returns the hosts for which no proxy is used. This always includes the player's own computer, because a proxy
    // might not reach the game's own server there, and must not see the player's login data.
    static std::string NoProxyHosts();
};

}
