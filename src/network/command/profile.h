/*
 * Describes the requests for the player's room, schedules, platform data, videos and outside
 * rewards as stateless constants. NetworkControl depends on the two in PlatformCommand while it
 * looks for the server.
 */
#pragma once
#include "records/entity/progress.h"
#include "wire/method.h"

namespace velmorine {

struct MyRoomCommand {
    // The result is a list of objects with "type", "count", "updatedAt" and "target" (a song code, a card or null).
    static constexpr Method<void(int64_t user)> getStatistics{"MyRoom", "getStatistics"};
    static constexpr Method<std::vector<AchievementEntity>()> getAchievements{"MyRoom", "getAchievements"};
    // Takes a list of achievements and has no typed result, whereas rewardAchievement handles one
    // achievement per call and returns its reward.
    static constexpr Method<void(std::vector<int64_t> achievements)> checkAchievement{"MyRoom", "checkAchievement"};
    static constexpr Method<AchievementRewardEntity(int64_t achievement)> rewardAchievement{"MyRoom",
                                                                                            "rewardAchievement"};
};

struct ScheduleCommand {
    static constexpr Method<std::vector<ScheduleEntity>()> getScheduleData{"Schedule", "getScheduleData"};
    static constexpr Method<ProvideWithExtraExp(int64_t schedule)> getScheduleReward{"Schedule", "getScheduleReward"};
    // Returns a schedule list of the same type as getScheduleData, so the same code can take in
    // both replies.
    static constexpr Method<std::vector<ScheduleEntity>(int64_t schedule, int16_t status)> addScheduleOpen{
        "Schedule", "addScheduleOpen"};
};

struct PlatformCommand {
    // Here IgnoreAsset is an argument instead of a fixed setting, because FetchServerTime decides
    // it for each call.
    static constexpr Method<int64_t(IgnoreAsset ignoreAsset)> getTimestamp{"Platform", "getTimestamp"};  // Unix ms
    static constexpr Method<std::string()> getClientIP{"Platform", "getClientIP", IgnoreAsset{true}};
};

struct VideoWatchCommand {
    static constexpr Method<void(int16_t music)> videoStart{"VideoWatch", "videoStart"};
    static constexpr Method<std::vector<int16_t>(int16_t music)> videoList{"VideoWatch", "videoList"};
};

struct TapJoyCommand {
    // The server's spelling is "Tapjoy", with a small j, unlike the struct's name.
    static constexpr Method<std::vector<RecentProvide>(int16_t code)> getReward{"Tapjoy", "getReward", "reward"};
};

struct Home {
    // The user ID may be absent, but the two strings have to be given.
    static constexpr Method<void(std::optional<int64_t> userObjectId, std::string accessToken, std::string key)>
        takeURLSchemeReward{"Home", "takeURLSchemeReward"};
};

}
