/*
 * Offers a purely static interface: callers name an event, a milestone or a property of the
 * player, and no state is kept here between calls. General events go through TrackEvent(),
 * milestones through TrackAdjustEvent() or TrackAdjustLevel(), and properties of the player
 * through the Set functions.
 */
#pragma once
#include "records/enums.h"

#include <cstdint>
#include <string>

namespace velmorine {

// Reports the player's actions to analytics services.
class TrackingControl {
public:
    static constexpr const char* TrackEventCategoryVideoAds = "07_video_ads";
    static constexpr const char* TrackEventNameVideoAdsHome = "01_home";
    static constexpr const char* TrackEventNameVideoAdsMessage = "02_message";
    static constexpr const char* TrackEventNameVideoAdsMission = "03_mission";
    static constexpr const char* TrackEventNameVideoAdsMusicEnd = "04_music_end";
    static constexpr const char* TrackEventCategoryBeginnerMission = "09_beginners";
    static constexpr const char* TrackEventNameBeginnerMissionTakeReward = "01_clear";

    // Must run before SetUserID() is called for a signed-in player, because it writes the device's
    // ID to the same property.
    static void Open(const std::string& versionString);

    // A named value takes two arguments, so a call has at least six. With five, the overload with
    // a single unnamed value is chosen.
    static void TrackEvent(const std::string& category, const std::string& name, const std::string& parameter1,
                           const std::string& parameter2, const std::string& value1Name, int64_t value1,
                           const std::string& value2Name = "", int64_t value2 = 0, const std::string& value3Name = "",
                           int64_t value3 = 0);
    static void TrackEvent(const std::string& category, const std::string& name, const std::string& parameter1,
                           const std::string& parameter2, int64_t value);
    static void TrackEvent(const std::string& category, const std::string& name, int64_t value);
    static void TrackEvent(const std::string& name, int64_t value);

    // Milestones reported to the attribution service, which measures the success of advertisements.
    enum class AdjustEvent {
        NONE = 0,
        CompleteTutorial = 1,
        Level2 = 3,
        // Level10 to Level60 have the values 4 to 9. They must stay consecutive and in this order,
        // because TrackAdjustLevel() calculates them from the level.
        Level10,
        Level20,
        Level30,
        Level40,
        Level50,
        Level60,
        Start = 14
    };
    static std::string GetAdjustEventToken(AdjustEvent event);  // returns an empty string if the event has no token
    static void TrackAdjustEvent(AdjustEvent event);
    static void TrackAdjustLevel(int level);  // only reports the levels 2, 10, 20, 30, 40, 50 and 60

    static void SetCustomCohort(int variableIndex, const std::string& value);
    // Returns a sign-in method's name for use in reports.
    static std::string ToCohortVariable(PlatformChannel channel);
    static void SetUserID(const std::string& id);
    static void SetUserLevel(int level);
    static void SetUserFriendCount(int count);
};

}
