/*
 * Passes the player's actions and properties to two services. The TrackEvent() overloads all end
 * in Offerwall's Track(), with the shorter ones filling in the missing arguments, and the Set
 * functions write named properties of the same service. Milestones take a separate path:
 * TrackAdjustLevel() picks an AdjustEvent, GetAdjustEventToken() finds its token, and
 * TrackAdjustEvent() hands that to Attribution.
 */
#include "shell/tracking_control.h"

#include "host/device/device.h"
#include "host/services/offerwall.h"
#include "host/services/reports.h"

namespace velmorine {

using host::Offerwall, host::Service;

void TrackingControl::Open(const std::string& versionString) {
    Service<Offerwall>()->Set("version", versionString);
    SetCustomCohort(1, "Android");
    SetUserID(host::Device::Id());  // identifies the device until the player has signed in
}

void TrackingControl::TrackEvent(const std::string& category, const std::string& name, const std::string& parameter1,
                                 const std::string& parameter2, const std::string& value1Name, int64_t value1,
                                 const std::string& value2Name, int64_t value2, const std::string& value3Name,
                                 int64_t value3) {
    // All three pairs are passed on, even those that the caller left at their defaults.
    Service<Offerwall>()->Track(
        {category, name, parameter1, parameter2, {{value1Name, value1}, {value2Name, value2}, {value3Name, value3}}});
}
void TrackingControl::TrackEvent(const std::string& category, const std::string& name, const std::string& parameter1,
                                 const std::string& parameter2, int64_t value) {
    Service<Offerwall>()->Track({category, name, parameter1, parameter2, {{"", value}}});
}
void TrackingControl::TrackEvent(const std::string& category, const std::string& name, int64_t value) {
    TrackEvent(category, name, "", "", value);
}
void TrackingControl::TrackEvent(const std::string& name, int64_t value) { TrackEvent("", name, value); }

// A milestone needs a case here, or TrackAdjustEvent() sends nothing for it and reports no error.
// This is how NONE is ignored.
std::string TrackingControl::GetAdjustEventToken(AdjustEvent event) {
    switch (event) {
        case AdjustEvent::CompleteTutorial: return "q3tz8n";
        case AdjustEvent::Level2: return "l02vk4";
        case AdjustEvent::Level10: return "l10wd7";
        case AdjustEvent::Level20: return "l20xp1";
        case AdjustEvent::Level30: return "l30ym9";
        case AdjustEvent::Level40: return "l40zc2";
        case AdjustEvent::Level50: return "l50bh6";
        case AdjustEvent::Level60: return "l60fs3";
        case AdjustEvent::Start: return "s7ar5t";
        default: return "";
    }
}

void TrackingControl::TrackAdjustEvent(AdjustEvent event) {
    const std::string token = GetAdjustEventToken(event);
    if (!token.empty()) Service<host::Attribution>()->Track(token);
}

void TrackingControl::TrackAdjustLevel(int level) {
    if (level == 2) TrackAdjustEvent(AdjustEvent::Level2);
    // Maps the steps of ten to consecutive enumerators: Level10 is 4, so level 30 gives 4 + 3 - 1
    // = 6, which is Level30. Levels such as 15 or 70 report nothing.
    if (level >= 10 && level <= 60 && level % 10 == 0)
        TrackAdjustEvent(AdjustEvent(int(AdjustEvent::Level10) + level / 10 - 1));
}

// The index becomes part of the property's name, so index 1 writes "cohort 1" and another index
// doesn't touch it.
void TrackingControl::SetCustomCohort(int variableIndex, const std::string& value) {
    Service<Offerwall>()->Set("cohort " + std::to_string(variableIndex), value);
}
// A channel without a case gives "UNDEFINED", so that it can be told apart from NONE in the
// reports.
std::string TrackingControl::ToCohortVariable(PlatformChannel channel) {
    switch (channel) {
        case PlatformChannel::NONE: return "None";
        case PlatformChannel::GUEST: return "Guest";
        case PlatformChannel::GOOGLE: return "Google+";
        case PlatformChannel::FACEBOOK: return "Facebook";
        default: return "UNDEFINED";
    }
}
void TrackingControl::SetUserID(const std::string& id) { Service<Offerwall>()->Set("user", id); }
void TrackingControl::SetUserLevel(int level) { Service<Offerwall>()->Set("level", std::to_string(level)); }
void TrackingControl::SetUserFriendCount(int count) { Service<Offerwall>()->Set("friends", std::to_string(count)); }

}
