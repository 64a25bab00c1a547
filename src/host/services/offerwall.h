#pragma once
#include "host/services/service.h"

#include <cstdint>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace velmorine::host {

// Shows offers from partners at certain places in the game, called placements. Also collects analytics.
class Offerwall {
public:
    virtual ~Offerwall() = default;

    // Loads the offers for this placement, then calls `onLoaded` or `onFailed`.
    virtual void Request(const std::string& placement);
    virtual bool HasContent(const std::string& placement);
    virtual void Show(const std::string& placement);  // calls `onDismissed` when the player has closed the offer

    struct Events {
        using Callback = std::function<void(const std::string& placement)>;
        Callback onLoaded, onReady, onShown, onDismissed;
        std::function<void(const std::string& placement, const std::string& error)> onFailed;
        // `onRewardEarned`: the player has earned a reward. `onActionRequested`: the offer asks for some other action.
        // Both must call `complete` exactly once, even if they fail.
        std::function<void(const std::string& placement, std::function<void()> complete)> onRewardEarned,
            onActionRequested;
    } events;

    struct Event {
        std::string category, name, parameter1, parameter2;
        std::vector<std::pair<std::string, int64_t>> values;
    };
    virtual void Track(const Event& event);
    // Sets a user property, such as "level".
    virtual void Set(const std::string& key, const std::string& value);
    virtual void TakePushMessage(const std::map<std::string, std::string>& data);

private:
    std::set<std::string> placementsWithContent_;
};

}
