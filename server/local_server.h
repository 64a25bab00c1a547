#pragma once
#include <httplib.h>

#include <atomic>
#include <thread>

namespace velmorine::server {

// An HTTP server for programs of the current user. Connections from other users of this machine are closed before
// anything is read from them, so they don't occupy its threads. If the system can't identify clients, all connections
// are accepted.
class LocalServer : public httplib::Server {
public:
    explicit LocalServer(size_t threadCount);  // each thread handles one request at a time
    ~LocalServer() override;                   // waits for the requests in progress

    // Returns the address, such as "127.0.0.1:1234", or an empty string if the port can't be used. With port 0, host
    // and port are both random. At a fixed address, a browser might show cached pages from another user's server.
    std::string Bind(int port);
    void Run();  // starts serving requests in the background

private:
    std::atomic<bool> hasFilter_ = false;
    std::thread thread_;
};

}
