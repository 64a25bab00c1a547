#include "network/command/profile.h"

#include "network/command/account.h"
#include "network/command/attendance.h"
#include "rules.h"

// Profile, missions and progress. Nothing of it is built yet: there is nothing to see, and what would change something
// is refused.
namespace velmorine::server {

void AddProfile(Rules& rules) {
    rules.Nothing(AccountCommand::getBuyProfileImage);
    rules.On(AccountCommand::getAdvancement,
             [](Visit&) { return std::vector<LevelUpMissionEntity>{{.num = 0}, {.num = 1}, {.num = 2}}; });
    rules.Nothing(AccountCommand::share);
    rules.Nothing(BeginnerMissionCommand::getBeginnerMissionList);
    rules.Nothing(BeginnerMissionCommand::getBeginnerMissionStatus);
    rules.Nothing(MyRoomCommand::getAchievements);
    rules.Nothing(ScheduleCommand::getScheduleData);
}

}
