#pragma once
#include "shell/answer.h"

#include <map>
#include <set>

namespace velmorine {

// Places in the game where the offerwall service shows offers, identified by name. A placement must be loaded before it
// can be shown. When the player closes a placement, it is loaded again for the next time.
class Placements {
public:
    static void Open(), Close();
    static void Request(const std::string& placementName);
    static bool IsLoaded(const std::string& placementName) { return loadedPlacements_.contains(placementName); }
    // Despite its name, returns true for any requested placement, even if it has no content.
    static bool HasPlacementContent(const std::string& placementName) {
        return requestedPlacements_.contains(placementName);
    }

    // Shows a placement. Returns true once the player has closed it, or false immediately if it isn't loaded or has no
    // content. Calls `showCallback` with true when the placement is ready (except for announcements), and with false
    // when it is closed.
    static Answer<bool> Show(const std::string& placementName, std::function<void(bool)> showCallback = {});

    // Grants the reward that a placement has promised, then calls `onComplete`. The placement stays open until then.
    using RewardHandler = void (*)(std::function<void()> onComplete);
    static inline std::map<std::string, RewardHandler> rewardHandlers;

private:
    struct ShownPlacement {
        std::function<void(bool)> showCallback, onDone;
    };
    static void OnReady(const std::string& placementName);
    static void OnDismissed(const std::string& placementName);
    static inline std::set<std::string> requestedPlacements_, loadedPlacements_;
    static inline std::map<std::string, ShownPlacement> shownPlacements_;
};

}
