#pragma once
#include "foundation/log.h"

#include <functional>

namespace velmorine {

enum class ServerError {
    BANNED,
    SIGNED_IN_ELSEWHERE,
    NO_RESPONSE,  // "OK" retries the request
    HTTP_ERROR,   // "OK" retries the request
    OLD_CLIENT,   // the game quits when the popup closes
    OLD_ASSETS,
    MAINTENANCE,
    MAINTENANCE_PAGE,  // shows a web page about the maintenance
    FAILED,
    WRONG_SERVER,
};

struct ErrorUi {
    // `detail` is an error code, a short description or empty; for MAINTENANCE_PAGE, it is the page's URL. `onClosed`
    // is called when the popup or page closes, or earlier if that can't be detected.
    using Show =
        std::function<void(ServerError error, const std::string& detail, std::function<void(bool isOk)> onClosed)>;
    static inline Show show = [](ServerError error, const std::string& detail,
                                 std::function<void(bool isOk)> onClosed) {
        Log("server error {} not shown to the player: {}", int(error), detail);
        onClosed(false);
    };
};

}
