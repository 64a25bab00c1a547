#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace velmorine {

// Opens the links in notices, missions and web pages. "qv://store?type=ruby" opens a screen or popup of the game, and
// an http or https link opens a web page. Other links are only logged.
struct UriExecuteControl {
    // `callback` receives whether the target was reached. For some links, it is only called once the player has left
    // the target, and for others, never. `pageClosed` is only called for web pages.
    static void OpenUri(const std::string& uri, std::function<void(bool isReached)> callback = {},
                        std::function<void()> pageClosed = {});
    static bool IsOpenScene(const std::string& uri);  // whether the link is marked as opening a scene
};

// The link that started the game, such as "jp.co.zevra.velmorinenerim://XXXXXX_qv://store". It is opened in the lobby.
struct URLSchemeReceiver {
    static constexpr std::string_view announcement = "jp.co.zevra.velmorinenerim://XXXXXX_";
    static inline std::string strAnnounceReceived;  // empty if there is none
    static void Receive(const std::string& url);
    static void Follow();  // opens the link and forgets it
};

}
