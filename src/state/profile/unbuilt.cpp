#include "state/profile/achievement_control.h"
#include "state/profile/advancement_control.h"
#include "state/profile/beginner_mission_control.h"
#include "state/profile/my_room_control.h"
#include "state/profile/schedule_control.h"
#include "wire/response_code.h"

// What of the profile is still to be built. Until then it has nothing to tell.

namespace velmorine {

Answer<int> AchievementControl::GetAchievements() { return AtOnce(int(ResponseCode::OK)); }
Answer<int> AchievementControl::CheckAchievementsRefresh() { return AtOnce(int(ResponseCode::OK)); }
Answer<int> AchievementControl::GetReward(const Achievement&) { return AtOnce(int(ResponseCode::OK)); }
Answer<int> AchievementControl::AchieveSNSSharing() { return AtOnce(int(ResponseCode::OK)); }
void AchievementControl::UpdateDisplayList() {}
bool AchievementControl::IsUpdateDisplayList() { return false; }
void AchievementControl::GetMission(MissionType, const MissionAmount&) {}
void AchievementControl::GetMission2(MissionType, const std::function<int(const Progress&)>&) {}
void AchievementControl::CheckNewMark() {}
std::string AchievementStep::Name() const { return ""; }
std::string AchievementStep::Description() const { return ""; }
WWWFile::DownloadPath AchievementStep::RewardIconPath() const { return {}; }

Answer<int> AdvancementControl::GetAdvancement() { return AtOnce(int(ResponseCode::OK)); }
Answer<int> AdvancementControl::Advancement() { return AtOnce(int(ResponseCode::OK)); }
Answer<int> AdvancementControl::ImmediatelyAdvancement(int) { return AtOnce(int(ResponseCode::OK)); }
host::Routine AdvancementControl::CheckAdvancement(bool) { co_return; }
void AdvancementControl::GetMission(MissionType, const MissionAmount&) {}
bool Advancement::IsAnimation() const { return false; }

Answer<int> ScheduleControl::GetSchedule() { return AtOnce(int(ResponseCode::OK)); }
Answer<int> ScheduleControl::GetReward(const Schedule&) { return AtOnce(int(ResponseCode::OK)); }
Answer<int> ScheduleControl::AddSchedule(const Schedule&, bool) { return AtOnce(int(ResponseCode::OK)); }
void ScheduleControl::UpdateDisplayList() {}
DateTime ScheduleControl::LastExpiredTime() { return {}; }
void ScheduleControl::SetLastExpiredTime(DateTime) {}
Schedule* ScheduleControl::GetOpenADSchedule() { return nullptr; }
void ScheduleControl::CheckData() {}
void ScheduleControl::GetMission(MissionType, const MissionAmount&) {}
void ScheduleControl::CheckNewMark() {}
WWWFile::DownloadPath ScheduleMission::RewardIconPath() const { return {}; }

Answer<int> BeginnerMissionControl::CheckStatus() { return AtOnce(int(ResponseCode::OK)); }
Answer<int> BeginnerMissionControl::GetBeginnerMissions() { return AtOnce(int(ResponseCode::OK)); }
Answer<int> BeginnerMissionControl::GetReward(const BeginnerMission&) { return AtOnce(int(ResponseCode::OK)); }
void BeginnerMissionControl::UpdateDisplayList() {}
void BeginnerMissionControl::CheckNewMark() {}
WWWFile::DownloadPath BeginnerMissionDesign::RewardIconPath() const { return {}; }

bool MyRoomControl::IsNewMark() { return false; }
void MyRoomControl::CheckNewMark() {}

}
