#pragma once
#include "host/web/web_request.h"
#include "support/patience.h"

#include <httplib.h>

#include <thread>

namespace velmorine {

// A local web server. While it runs, frames wait for pending responses, so each response is ready in the next frame.
class LoopbackServer {
public:
    ~LoopbackServer() { Stop(); }
    void Start() {
        server.set_keep_alive_max_count(1);  // otherwise, idle connections would delay Stop()
        port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
        previousMaxWait_ = std::exchange(host::Web::maxWait, timeoutSeconds);
    }
    void Stop() {
        if (!thread.joinable()) return;
        host::Web::maxWait = previousMaxWait_, isStopping = true;
        server.stop();
        thread.join();
    }
    std::string Url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }

    httplib::Server server;
    std::thread thread;
    std::atomic<bool> isStopping = false;  // set by Stop(); waiting request handlers must then return
    int port = 0;

private:
    double previousMaxWait_ = 0;
};

}
