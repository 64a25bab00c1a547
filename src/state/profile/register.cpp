/*
 * Connects the profile features to the rest of the game: table views and controls go to
 * ContentsRegistry, a sign-in callback clears the previous player's data, and three sign-in steps
 * load advancement, achievements and daily missions. The callback and the steps run later, so
 * nothing is loaded during registration itself.
 */
#include "state/register.h"

#include "masterdata/contents_registry.h"
#include "masterdata/player/user_control.h"
#include "state/account/login_steps.h"
#include "state/profile/achievement_control.h"
#include "state/profile/advancement_control.h"
#include "state/profile/badges.h"
#include "state/profile/beginner_mission_control.h"
#include "state/profile/friendships.h"
#include "state/profile/mission_control.h"
#include "state/profile/mission_data.h"
#include "state/profile/my_room_data.h"
#include "state/profile/profile_control.h"
#include "state/profile/schedule_control.h"
#include "state/profile/statistics.h"

namespace velmorine {

// Keeps the missions if the same player signs in again, because a screen may still be showing them.
static void ClearMissionsOfPreviousPlayer() {
    static int64_t previousPlayerId = 0;
    // Stores the current player's id and compares the one it replaces. If player 7 signs in after
    // player 7, nothing is closed; if player 9 follows, everything below is. The id must be stored
    // even then, or the next comparison would use an outdated player.
    if (std::exchange(previousPlayerId, UserControl::ObjectId()) == UserControl::ObjectId()) return;
    ScheduleControl::Close(), AdvancementControl::Close(), AchievementControl::Close(), BeginnerMissionControl::Close();
    ProfileControl::Close();
}

void RegisterProfileState() {
    ContentsRegistry::Add<FriendshipWrapper, MissionDataWrapper, AchievementDataWrapper, ScheduleDataWrapper,
                          BeginnerMissionDataWrapper, BadgeDataWrapper, MyRoomDataWrapper, StatisticsDataWrapper>();
    ContentsRegistry::Add<ScheduleControl, AdvancementControl, AchievementControl, BeginnerMissionControl,
                          ProfileControl>();
    UserControl::AddAccountCallbacks({.open = &ClearMissionsOfPreviousPlayer});
    UserControl::onHeadphonesUsed = &MissionControl::UseHeadphone;

    using enum LoginState;
    // The second lambda is this step's condition. It reads CanAdvancement() when it is called, not
    // at registration.
    LoginSteps::Add({GetAdvancement, "GetAdvancement", &AdvancementControl::GetAdvancement,
                     [] { return UserControl::CanAdvancement(); }});
    LoginSteps::Add({GetAchievements, "GetAchievements", &AchievementControl::GetAchievements});
    LoginSteps::Add({GetSchedule, "GetSchedule", &ScheduleControl::GetSchedule});
}

}
