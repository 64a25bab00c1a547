#pragma once
#include "foundation/log.h"

#include <functional>

namespace velmorine {

// What the player is told when the server can't help. Each is answered once, when the popup has closed.
enum class ServerTrouble {
    BANNED,
    SIGNED_IN_ELSEWHERE,
    NO_ANSWER,   // "OK" tries again
    HTTP_ERROR,  // "OK" tries again
    OLD_CLIENT,  // leads to the store
    OLD_ASSETS,
    MAINTENANCE,
    MAINTENANCE_PAGE,  // of the web
    FAILED,
    WRONG_SERVER,
};

struct ErrorUi {
    // `detail` is what went wrong, in a few words or a number; of a page, its address.
    using Show =
        std::function<void(ServerTrouble what, const std::string& detail, std::function<void(bool isOk)> closed)>;
    static inline Show show = [](ServerTrouble what, const std::string& detail, std::function<void(bool isOk)> closed) {
        Log("nobody tells the player of the server's trouble {}: {}", int(what), detail);
        closed(false);
    };
};

}
