#pragma once
#include "host/services/service.h"

#include <cstdint>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace velmorine::host {

// Shows partner offers and announcements at named placements, and collects analytics. Most events are raised in a later
// frame than the call that causes them.
class Offerwall {
public:
    virtual ~Offerwall() = default;

    virtual void Request(const std::string& placement);  // loads its content, then raises `requested` or `failed`
    virtual bool HasContent(const std::string& placement);
    virtual void Show(const std::string& placement);  // raises `dismissed` at the end

    struct Events {
        using Callback = std::function<void(const std::string& placement)>;
        Callback requested, ready, shown, dismissed;
        std::function<void(const std::string& placement, const std::string& error)> failed;
        // A reward or an action is due. Call `complete` exactly once, even if granting it fails.
        std::function<void(const std::string& placement, std::function<void()> complete)> rewardDue, actionDue;
    } events;

    struct Event {
        std::string category, name, parameter1, parameter2;
        std::vector<std::pair<std::string, int64_t>> values;
    };
    virtual void Track(const Event& event);
    // Sets a user property, such as "user", "level", "cohort 1" or "push token".
    virtual void Set(const std::string& key, const std::string& value);
    virtual void TakePushMessage(const std::map<std::string, std::string>& data);

private:
    std::set<std::string> placementsWithContent_;
};

}
