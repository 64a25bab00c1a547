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
    static Answer<bool> Show(const std::string& name);  // until it has gone; false: there was nothing

    // Gives what the service promises on a page, and then calls `complete`: the page stays until then.
    using Reward = void (*)(std::function<void()> complete);
    static inline std::map<std::string, Reward> rewardDue;

private:
    static void Dismissed(const std::string& name);
    static inline std::set<std::string> loaded_;
    static inline std::map<std::string, std::function<void(bool)>> shown_;  // who waits for each
};

}
