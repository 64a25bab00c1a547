#pragma once
#include "server/server.h"

namespace velmorine {

// Selects the server that the game connects to. By default, the game runs its own. The environment variables
// VELMORINE_SERVER and VELMORINE_KEY specify another server and its encryption key.
class Servers {
public:
    explicit Servers(bool isShowcase = false);  // `isShowcase`: the game's own server adds sample data to new accounts
    ~Servers() { instance_ = nullptr; }
    Servers(const Servers&) = delete;

    // Tries to start the game's own server again if it couldn't start before, for example because the disk was full.
    static void RestartIfFailed();
    bool AreAccountsReplaced() const;  // see Server; false if the game uses another server

    static inline std::function<int64_t()> clock;  // time used by the server; tests can replace it
    static inline int port = 0;                    // port of the server; 0 to choose a free one at each start

private:
    void StartOwnServer();

    const bool isShowcase_;
    std::unique_ptr<server::Server> ownServer_;
    static inline Servers* instance_ = nullptr;
};

}
