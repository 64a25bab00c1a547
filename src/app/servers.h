#pragma once
#include "server/server.h"

namespace velmorine {

// The servers that the game uses. Two environment variables choose them: VELMORINE_SERVER is the address of a content
// server, which names the game server, and VELMORINE_KEY is the encryption key. Without an address, the game runs a
// server of its own.
class Servers {
public:
    explicit Servers(bool isShowcase = false);  // with `isShowcase`, new players already own some of everything
    ~Servers() { instance_ = nullptr; }
    Servers(const Servers&) = delete;

    // Starts the game's own server again if it isn't running. The cause, such as a full disk, may have been fixed.
    static void RestartIfFailed();

    // Settings of the game's own server, for tests.
    static inline std::function<int64_t()> clock;  // the system clock if empty
    static inline int port = 0;                    // 0 for a new address at each start

private:
    void StartOwnServer();

    const bool isShowcase_;
    std::unique_ptr<server::Server> ownServer_;
    static inline Servers* instance_ = nullptr;
};

}
