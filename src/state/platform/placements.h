#pragma once
#include "shell/answer.h"

#include <map>
#include <set>

namespace velmorine {

// Pages of the offerwall service, by their names. Each is fetched before it can be shown, and anew after that.
class Placements {
public:
    static void Open(), Close();
    static void Request(const std::string& name);
    static bool IsLoaded(const std::string& name) { return loaded_.contains(name); }
    // Whether it was ever asked for, whatever came of it.
    static bool HasPlacementContent(const std::string& name) { return requested_.contains(name); }

    // Until it has gone; false: there was nothing. `showCallback` hears true when the page is ready, unless it is an
    // announcement, and false when it is dismissed.
    static Answer<bool> Show(const std::string& name, std::function<void(bool)> showCallback = {});

    // Gives what the service promises on a page, and then calls `complete`: the page stays until then.
    using Reward = void (*)(std::function<void()> complete);
    static inline std::map<std::string, Reward> rewardDue;

private:
    struct Showing {
        std::function<void(bool)> callback, answer;
    };
    static void Ready(const std::string& name);
    static void Dismissed(const std::string& name);
    static inline std::set<std::string> requested_, loaded_;
    static inline std::map<std::string, Showing> shown_;  // who waits for each
};

}
