#pragma once
#include "host/services/service.h"

#include <cstdint>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace velmorine::host {

// Offers of partners and announcements, each shown at a named placement, and the statistics that go with them. Events
// come in a later frame than the call that leads to them.
class Offerwall {
public:
    virtual ~Offerwall() = default;

    virtual void Request(const std::string& placement);  // its content; ends in `requested`, or in `failed`
    virtual bool HasContent(const std::string& placement);
    virtual void Show(const std::string& placement);  // ends in `dismissed`

    struct Events {
        using Of = std::function<void(const std::string& placement)>;
        Of requested, ready, shown, dismissed;
        std::function<void(const std::string& placement, const std::string& error)> failed;
        // The player has earned something. `complete` is to be called once, whatever comes of it.
        std::function<void(const std::string& placement, std::function<void()> complete)> rewardDue, actionDue;
    } events;

    struct Event {
        std::string category, name, parameter1, parameter2;
        std::vector<std::pair<std::string, int64_t>> values;
    };
    virtual void Track(const Event& event);
    virtual void Set(const std::string& fact,
                     const std::string& value);  // "user", "level", "cohort 1", "push token", …
    virtual void TakePushMessage(const std::map<std::string, std::string>& data);

private:
    std::set<std::string> filled_;
};

}
