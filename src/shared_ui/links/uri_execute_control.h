#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace velmorine {

// Opens links, for example from notices, missions and web pages. "qv://store?type=ruby" opens the ruby store in the
// game; http and https links open a web page. Unknown links are only logged.
struct UriExecuteControl {
    // `onOpened` usually receives whether the target was opened; for some popups, whether the player closed them with
    // OK. In some cases, it is only called after the player has left the target. Some links never call it.
    // `onPageClosed` is only called for http and https links.
    static void OpenUri(const std::string& uri, std::function<void(bool isOpened)> onOpened = {},
                        std::function<void()> onPageClosed = {});
    static bool IsOpenScene(const std::string& uri);  // whether hosts.cpp marks the link's target as a scene
};

// The link that launched the game, such as "jp.co.zevra.velmorinenerim://XXXXXX_qv://store". It opens once the player
// is in the lobby.
struct URLSchemeReceiver {
    static constexpr std::string_view launchPrefix = "jp.co.zevra.velmorinenerim://XXXXXX_";
    static inline std::string strAnnounceReceived;  // the pending link, or empty
    static void Receive(const std::string& url);
    static void Follow();  // clears the pending link and opens it
};

}
