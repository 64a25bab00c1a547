#include "state/profile/achievement_control.h"
#include "state/profile/advancement_control.h"
#include "state/profile/beginner_mission_control.h"
#include "state/profile/my_room_control.h"
#include "state/profile/schedule_control.h"
#include "wire/response_code.h"

// What of the profile is still to be built. Until then it has nothing to tell.

namespace velmorine {

Answer<int> AchievementControl::GetAchievements() { return AtOnce(int(ResponseCode::OK)); }
Answer<int> AchievementControl::AchieveSNSSharing() { return AtOnce(int(ResponseCode::OK)); }
void AchievementControl::GetMission(MissionType, const std::function<int(const Mission&)>&) {}
void AchievementControl::GetMission2(MissionType, const std::function<int(const Progress&)>&) {}
void AchievementControl::CheckNewMark() {}

Answer<int> AdvancementControl::GetAdvancement() { return AtOnce(int(ResponseCode::OK)); }
host::Routine AdvancementControl::CheckAdvancement(bool) { co_return; }
void AdvancementControl::GetMission(MissionType, const std::function<int(const Mission&)>&) {}

Answer<int> ScheduleControl::GetSchedule() { return AtOnce(int(ResponseCode::OK)); }
Schedule* ScheduleControl::GetOpenADSchedule() { return nullptr; }
void ScheduleControl::GetMission(MissionType, const std::function<int(const Mission&)>&) {}
void ScheduleControl::CheckNewMark() {}

Answer<int> BeginnerMissionControl::CheckStatus() { return AtOnce(int(ResponseCode::OK)); }

bool MyRoomControl::IsNewMark() { return false; }
void MyRoomControl::CheckNewMark() {}

}
