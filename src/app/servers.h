#pragma once
#include "server/server.h"

namespace velmorine {

// The servers that the game talks to. They are settings: VELMORINE_SERVER is the address of a content server, which
// names the other one, and VELMORINE_KEY what both encipher with. Without an address the game is its own server.
class Servers {
public:
    Servers();

private:
    std::unique_ptr<server::Server> own_;
};

}
