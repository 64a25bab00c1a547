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

    int Bind(int port);  // 0: any that is free. Gives it, or 0 if it is taken
    void Run();          // on a thread of its own

private:
    std::atomic<bool> hasGate_ = false;
    std::thread thread_;
};

}
