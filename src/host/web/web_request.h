#pragma once
#include "host/task/runner.h"

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace velmorine::host {

struct WebCall {
    std::string url;                  // http, https or file
    std::optional<std::string> post;  // these bytes are sent; without them it is a GET
    std::vector<std::pair<std::string, std::string>> headers;
    double timeLimit = 0;  // seconds; 0 waits for ever
};

// One request, under way from its construction until it has finished or is destroyed, which breaks it off. All requests
// move on once a frame, on the main thread, so what is read here does not change within a frame.
//     WebRequest request({.url = address});
//     co_await request;                          // or ask finished() each frame
//     if (request.error().empty()) Use(request.body());
class WebRequest final : public Wait {
public:
    explicit WebRequest(WebCall call);
    WebRequest(WebRequest&&) noexcept;
    WebRequest& operator=(WebRequest&&) noexcept;
    ~WebRequest();

    bool finished() const;
    float progress() const;                             // of the answer, from 0 to 1; 0 while its length is not known
    const std::string& error() const;                   // empty if all went well; never for a status of 400 and above
    bool answered() const;                              // finished, and an answer came in whole, of whatever status
    int status() const;                                 // 200, 404, …; 0 for files and where no answer came
    std::string header(const std::string& name) const;  // of the answer, in whatever case; empty if it is not there
    const std::string& body() const;
    std::string TakeBody();

    bool await_ready() { return finished(); }
    bool Over() override { return finished(); }

private:
    friend class Web;
    struct Transfer;
    std::unique_ptr<Transfer> transfer_;
};

class Web {
public:
    static void Update();  // once a frame

    // Seconds that a frame waits for the requests under way, and for all else that is done beside it. Tests, whose
    // clock stands still meanwhile, set it: then everything is there in the next frame, however busy the machine is.
    static inline double patience = 0;

    // What the variable no_proxy must say: what the player has set there, and this machine. A proxy can't reach the
    // server inside the game, and is not to read who signs in there.
    static std::string AskedWithoutProxy();
};

}
