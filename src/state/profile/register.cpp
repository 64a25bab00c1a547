#include "state/register.h"

#include "masterdata/contents_registry.h"
#include "masterdata/player/user_control.h"
#include "state/account/login_steps.h"
#include "state/profile/achievement_control.h"
#include "state/profile/advancement_control.h"
#include "state/profile/friendships.h"
#include "state/profile/mission_control.h"
#include "state/profile/mission_data.h"
#include "state/profile/schedule_control.h"

namespace velmorine {

void RegisterProfileState() {
    ContentsRegistry::Add<FriendshipWrapper, MissionDataWrapper>();
    UserControl::onHeadphonesUsed = &MissionControl::UseHeadphone;

    using enum LoginState;
    LoginSteps::Add({GetAdvancement, "GetAdvancement", &AdvancementControl::GetAdvancement,
                     [] { return UserControl::CanAdvancement(); }});
    LoginSteps::Add({GetAchievements, "GetAchievements", &AchievementControl::GetAchievements});
    LoginSteps::Add({GetSchedule, "GetSchedule", &ScheduleControl::GetSchedule});
}

}
