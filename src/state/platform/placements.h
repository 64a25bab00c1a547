#pragma once
#include "shell/answer.h"

#include <map>
#include <set>

namespace velmorine {

// Pages of the offerwall service, identified by name. A page must be loaded before it can be shown. When the player
// closes a page, it is loaded again for the next time.
class Placements {
public:
    static void Open(), Close();
    static void Request(const std::string& pageName);
    static bool IsLoaded(const std::string& pageName) { return loadedPages_.contains(pageName); }
    // Despite its name, returns true for any requested page, even if it has no content.
    static bool HasPlacementContent(const std::string& pageName) { return requestedPages_.contains(pageName); }

    // Shows a page. Returns true once the player has closed it, or false immediately if it isn't loaded or has no
    // content. Calls `showCallback` with true when the page is ready (except for announcements), and with false when it
    // is closed.
    static Answer<bool> Show(const std::string& pageName, std::function<void(bool)> showCallback = {});

    // Grants the reward that a page has promised, then calls `onComplete`. The page stays open until then.
    using RewardHandler = void (*)(std::function<void()> onComplete);
    static inline std::map<std::string, RewardHandler> rewardHandlers;

private:
    struct ShownPage {
        std::function<void(bool)> showCallback, onDone;
    };
    static void OnReady(const std::string& pageName);
    static void OnDismissed(const std::string& pageName);
    static inline std::set<std::string> requestedPages_, loadedPages_;
    static inline std::map<std::string, ShownPage> shownPages_;  // pages being shown, with their callbacks
};

}
