#pragma once
#include "server/server.h"

namespace velmorine {

// The servers that the game talks to. They are settings: VELMORINE_SERVER is the address of a content server, which
// names the other one, and VELMORINE_KEY what both encipher with. Without an address the game is its own server.
class Servers {
public:
    explicit Servers(bool isShowcase = false);  // whose new players have something of everything
    ~Servers() { instance_ = nullptr; }
    Servers(const Servers&) = delete;

    // Starts the game's own server if it does not run: what was in its way, such as a full disk, may be mended.
    static void TryAgain();

    // Of the game's own server, for tests.
    static inline std::function<int64_t()> clock;  // none: the machine's
    static inline int port = 0;                    // 0: a new address each time

private:
    void StartOwn();

    const bool isShowcase_;
    std::unique_ptr<server::Server> own_;
    static inline Servers* instance_ = nullptr;
};

}
