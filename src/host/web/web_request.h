#pragma once
#include "host/task/runner.h"

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace velmorine::host {

struct WebCall {
    std::string url;                  // http or https
    std::optional<std::string> post;  // body of a POST request; if it isn't set, the request is a GET
    std::vector<std::pair<std::string, std::string>> headers;
    double timeLimit = 0;  // seconds; 0 for no limit
};

// An HTTP request, which starts on construction and is cancelled if it is destroyed before it has finished. Requests
// are processed once a frame, on the main thread, so they never finish in the middle of a frame.
//     WebRequest request({.url = address});
//     co_await request;                          // or check finished() each frame
//     if (request.error().empty()) Use(request.body());
class WebRequest final : public Wait {
public:
    explicit WebRequest(WebCall call);
    WebRequest(WebRequest&&) noexcept;
    WebRequest& operator=(WebRequest&&) noexcept;
    ~WebRequest();

    bool finished() const;
    float progress() const;                             // download progress from 0 to 1; 0 while the size is unknown
    const std::string& error() const;                   // empty unless it failed; a status of 400 or above is an error
    bool answered() const;                              // a complete response has arrived, whatever its status
    int status() const;                                 // 200, 404, …; 0 if there was no response
    std::string header(const std::string& name) const;  // a response header; ignores case; empty if missing
    const std::string& body() const;
    std::string TakeBody();

    bool await_ready() { return finished(); }
    bool IsOver() override { return finished(); }

private:
    friend class Web;
    struct Transfer;
    std::unique_ptr<Transfer> transfer_;
};

class Web {
public:
    static void Update();  // called once a frame

    // Seconds that a frame may wait for requests and other background work to finish. Only tests set this, so that
    // results are ready in the next frame, however busy the machine is.
    static inline double maxWait = 0;

    // Value for the environment variable no_proxy: the hosts that the player has excluded, plus this machine. A proxy
    // can't reach the server inside the game, and must not see the logins sent to it.
    static std::string NoProxyHosts();
};

}
