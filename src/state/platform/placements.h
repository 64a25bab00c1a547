#pragma once
#include "shell/answer.h"

#include <map>
#include <set>

namespace velmorine {

// Web pages of the offerwall service, identified by name. Each page must be loaded before it is shown, and is loaded
// again after it has been closed.
class Placements {
public:
    static void Open(), Close();
    static void Request(const std::string& pageName);
    static bool IsLoaded(const std::string& pageName) { return loadedPages_.contains(pageName); }
    // Whether the page has been requested, even if it has no content.
    static bool HasPlacementContent(const std::string& pageName) { return requestedPages_.contains(pageName); }

    // Completes when the page is closed, or immediately with false if there is nothing to show. Calls `showCallback`
    // with true when the page is ready (except for announcements), and with false when it is closed.
    static Answer<bool> Show(const std::string& pageName, std::function<void(bool)> showCallback = {});

    // A function that grants the reward promised by a page, then calls `complete`. The page stays open until then.
    using RewardFunction = void (*)(std::function<void()> complete);
    static inline std::map<std::string, RewardFunction> rewardFunctions;

private:
    struct ShownPage {
        std::function<void(bool)> showCallback, setAnswer;
    };
    static void OnReady(const std::string& pageName);
    static void OnDismissed(const std::string& pageName);
    static inline std::set<std::string> requestedPages_, loadedPages_;
    static inline std::map<std::string, ShownPage> shownPages_;  // pages being shown, with their callbacks
};

}
