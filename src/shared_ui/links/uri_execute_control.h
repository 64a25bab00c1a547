#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace velmorine {

// Opens links from notices, missions and web pages. "qv://store?type=ruby" opens a screen or popup in the game; http
// and https links open a web page. Other links are only logged.
struct UriExecuteControl {
    // `onReached` receives whether the target was reached. Some links only call it after the player has left the
    // target, and others never do. `pageClosed` is only called for web pages.
    static void OpenUri(const std::string& uri, std::function<void(bool isReached)> onReached = {},
                        std::function<void()> pageClosed = {});
    static bool IsOpenScene(const std::string& uri);  // whether the link is marked as opening a scene
};

// The link that launched the game, such as "jp.co.zevra.velmorinenerim://XXXXXX_qv://store". It is opened in the lobby.
struct URLSchemeReceiver {
    static constexpr std::string_view announcement = "jp.co.zevra.velmorinenerim://XXXXXX_";
    static inline std::string strAnnounceReceived;  // the pending link, or empty
    static void Receive(const std::string& url);
    static void Follow();  // opens the pending link, then clears it
};

}
