#pragma once
#include "server/server.h"

namespace velmorine {

// Selects the game's servers, using two environment variables. VELMORINE_SERVER is the address of a content server,
// which in turn names the game server, and VELMORINE_KEY is the encryption key. Without an address, the game runs its
// own server.
class Servers {
public:
    explicit Servers(bool isShowcase = false);  // `isShowcase` gives new players some of everything
    ~Servers() { instance_ = nullptr; }
    Servers(const Servers&) = delete;

    // Restarts the game's own server if it isn't running. The cause, such as a full disk, may have been fixed.
    static void RestartIfFailed();

    // Settings for the game's own server, used by tests.
    static inline std::function<int64_t()> clock;  // defaults to the system clock
    static inline int port = 0;                    // 0 to use a new address at each start

private:
    void StartOwnServer();

    const bool isShowcase_;
    std::unique_ptr<server::Server> ownServer_;
    static inline Servers* instance_ = nullptr;
};

}
