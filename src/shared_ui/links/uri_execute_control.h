#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace velmorine {

// Follows the links of notices, missions and web pages: "qv://store?type=ruby" leads to a screen or a popup of the
// game, http and https open a page above it. All others are logged, and nothing happens.
struct UriExecuteControl {
    // `callback` hears whether the player got there; for some links, only once he has left again, and for some never.
    // `pageClosed` is for pages of the web.
    static void OpenUri(const std::string& uri, std::function<void(bool isReached)> callback = {},
                        std::function<void()> pageClosed = {});
    static bool IsOpenScene(const std::string& uri);  // it leads to another screen
};

// The link that has started the game, "jp.co.zevra.velmorinenerim://XXXXXX_qv://store". It waits for the lobby.
struct URLSchemeReceiver {
    static constexpr std::string_view announcement = "jp.co.zevra.velmorinenerim://XXXXXX_";
    static inline std::string strAnnounceReceived;  // empty: none
    static void Receive(const std::string& url);
    static void Follow();  // once
};

}
