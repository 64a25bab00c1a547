/*
 * Keeps the daily missions in step with the server and with what the player does. Open() turns a
 * response into Map, which owns the missions, while DisplayList and CompleteList only point into
 * it. Gameplay reports arrive through GetMission(), which advances matching missions and refreshes
 * the badge; GetReward() and AddSchedule() ask the server first and change the local state in
 * their answers.
 */
#include "state/profile/schedule_control.h"

#include "foundation/preferences.h"
#include "foundation/time/time_extension.h"
#include "masterdata/player/ask.h"
#include "network/command/profile.h"
#include "shell/tracking_control.h"
#include "state/platform/ad_control.h"
#include "state/platform/tracking_business_control.h"
#include "state/profile/mission_control.h"
#include "state/rewards/provide_control.h"

#include <algorithm>

namespace velmorine {
namespace {

constexpr auto lastExpiredTimeKey = "eaicvknafag";

// Returns the time when the next set of daily missions starts.
DateTime GetNextResetTime(DateTime now) {
    // The reset hour itself already belongs to the new day. If InitTime were 4, 03:00 on the 10th
    // would give 04:00 on the 10th, and exactly 04:00 would give 04:00 on the 11th.
    const DateTime todaysResetTime = now.Date() + std::chrono::hours(ScheduleControl::InitTime);
    return now < todaysResetTime ? todaysResetTime : todaysResetTime + std::chrono::days(1);
}

// Sort key for the display: 0 for claimable and locked missions, 1 for those in progress (the
// comparison converts to 1 or 0), 2 for completed ones.
int GetDisplayGroup(const Schedule* schedule) {
    return schedule->Status == ScheduleStatus::COMPLETE ? 2 : schedule->Status == ScheduleStatus::PROGRESS;
}

}

Schedule Schedule::From(const ScheduleEntity& entity) {
    Schedule schedule{.ObjectId = entity.progressId, .Status = ScheduleStatus(entity.status), .Value = entity.progress};
    schedule.Data = ScheduleDataWrapper::GetData(entity.code);
    // Without a table row, Type keeps its smallest value and MissionData stays null, so
    // GetMission() never advances such a mission.
    if (schedule.Data) schedule.Type = schedule.Data->Type(), schedule.MissionData = schedule.Data->MissionData();
    return schedule;
}

// Needs Data: without it, ValueMax() is the smallest int16_t, and nearly any value would count as
// reached. GetMission() ensures this by requiring MissionData, which From() sets only from an
// existing row.
void Schedule::IncreaseValue(int amount) {
    if (Status != ScheduleStatus::PROGRESS || amount < 1) return;
    Value = int(missions::CalculateNewValue({Value, ValueMax()}, amount));
    if (Value >= ValueMax()) Status = ScheduleStatus::BEFORE_REWARD;
}

void ScheduleControl::Open(const std::vector<ScheduleEntity>& schedules) {
    Close();
    IsOpened = true;
    for (const ScheduleEntity& entity : schedules) Map.push_back(Schedule::From(entity));
    ExpiredTime = GetNextResetTime(TimeControl::CurrentTime());
    // Must come after the loop, because a push_back that reallocates Map would leave the pointers
    // in DisplayList dangling.
    UpdateDisplayList();
    CheckData();
}
void ScheduleControl::Close() {
    IsOpened = false;
    DisplayList.clear(), CompleteList.clear(), Map.clear();
}

// The lists don't follow status changes by themselves, so call this again after changing a status
// or the contents of Map.
void ScheduleControl::UpdateDisplayList() {
    DisplayList.clear();
    for (Schedule& schedule : Map) DisplayList.push_back(&schedule);
    StableSortBy(DisplayList,
                 [](const Schedule* schedule) { return std::pair(GetDisplayGroup(schedule), schedule->Index()); });
    // Completed missions sort last, so everything from the first one onwards is completed. If
    // there is none, the range is empty.
    CompleteList.assign(std::ranges::find(DisplayList, ScheduleStatus::COMPLETE, &Schedule::Status), DisplayList.end());
}

DateTime ScheduleControl::LastExpiredTime() {
    return TimeExtension::MsStringToDateTime(Preferences::GetText(lastExpiredTimeKey, "-1"));
}
void ScheduleControl::SetLastExpiredTime(DateTime time) {
    Preferences::SetText(lastExpiredTimeKey, TimeExtension::DateTimeToUnixTimeMsString(time));
}

ScheduleControl::Code ScheduleControl::GetSchedule() { return Ask(ScheduleCommand::getScheduleData(), &Open); }

ScheduleControl::Code ScheduleControl::GetReward(const Schedule& schedule) {
    // Copied because `schedule` may refer to an element of Map, which Open() or Close() can
    // destroy before the answer arrives. For the same reason the answer looks the mission up by
    // id.
    const int64_t scheduleId = schedule.ObjectId;
    const char* analyticsType = schedule.Data && schedule.IconType() == 0 ? "Normal" : "Addition";
    return Ask(ScheduleCommand::getScheduleReward(scheduleId),
               [scheduleId, analyticsType](ProvideWithExtraExp response) -> host::Routine {
                   for (Schedule& entry : Map)
                       if (entry.ObjectId == scheduleId) entry.Status = ScheduleStatus::COMPLETE;
                   UpdateDisplayList();
                   TrackingBusinessControl::SendProvideList(response.reward, "Normal", "Schedule", "Schedule");
                   TrackingControl::TrackEvent("05_schedule", "01_clear", "", "", "Quantity", 1, analyticsType, 1);
                   // Use the captures only before this line: they belong to the lambda object,
                   // which may be gone when the coroutine resumes, whereas `response` is a
                   // parameter and lives in the coroutine.
                   co_await ProvideControl::Deliver({{"all", std::move(response.reward)}});
                   MissionControl::ScheduleComplete(1);
               });
}

ScheduleControl::Code ScheduleControl::AddSchedule(const Schedule& schedule, bool isOpenByAD) {
    const int price = isOpenByAD ? 0 : OpenDiamondCost;
    // Ends without a request if the diamonds don't suffice. With an advertisement the price is 0.
    if (UserControl::Diamond() < price) return ReadyAnswer(int(ResponseCode::NOT_ENOUGH_DIAMOND));
    return Ask(ScheduleCommand::addScheduleOpen(schedule.ObjectId, int16_t(schedule.Status)),
               [price](const std::vector<ScheduleEntity>& schedules) {
                   if (price) {
                       UserControl::DecreaseDiamond(price);
                       TrackingControl::TrackEvent("01_economy", "05_useDiamond", "Normal", "Schedule", "Quantity",
                                                   price, "Schedule", price);
                   }
                   // Rebuilds Map from the answer, so Schedule pointers obtained earlier become
                   // invalid.
                   Open(schedules);
               });
}

Schedule* ScheduleControl::GetOpenADSchedule() {
    const auto found = std::ranges::find(DisplayList, ScheduleStatus::BEFORE_AD, &Schedule::Status);
    return found == DisplayList.end() ? nullptr : *found;
}

void ScheduleControl::CheckData() {
    const ADControl::Data* advertisement = ADControl::GetData(ADType::SCHEDULE);
    Schedule* schedule = advertisement && !advertisement->data.isEnable ? GetOpenADSchedule() : nullptr;
    if (schedule) schedule->Status = ScheduleStatus::BEFORE_PAYMENT;
}

void ScheduleControl::GetMission(MissionType type, const MissionIncreaseFunction& getIncrease) {
    if (!IsOpened) return;
    for (Schedule& schedule : Map)
        if (schedule.Status == ScheduleStatus::PROGRESS && schedule.MissionData && schedule.MissionData->Type() == type)
            schedule.IncreaseValue(getIncrease(*schedule.MissionData));
    CheckNewMark();
}

void ScheduleControl::CheckNewMark() {
    const bool hasReward = std::ranges::count(Map, ScheduleStatus::BEFORE_REWARD, &Schedule::Status);
    // New missions keep the badge on until SetLastExpiredTime() stores the current ExpiredTime.
    IsNewMark.Set(hasReward || ExpiredTime != LastExpiredTime());
}

}
