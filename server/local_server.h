#pragma once
#include <httplib.h>

#include <atomic>
#include <thread>

namespace velmorine::server {

// Answers the programs of its own user on this machine. Others reach its port, too: their connections end as they come,
// before anything is read, and hold up nobody.
class LocalServer : public httplib::Server {
public:
    explicit LocalServer(size_t threads);  // each is with one question
    ~LocalServer() override;               // once the answers that are on their way are given

    // Gives where that is, "127.0.0.1:1234", or nothing if the port is taken. 0: an address that is new each time,
    // since a browser may have kept what others gave it at an old one.
    std::string Bind(int port);
    void Run();  // on a thread of its own

private:
    std::atomic<bool> hasGate_ = false;
    std::thread thread_;
};

}
