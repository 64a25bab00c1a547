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

constexpr auto lastExpired = "eaicvknafag";

// When the next set of daily missions starts.
DateTime NextDay(DateTime now) {
    const DateTime today = now.Date() + std::chrono::hours(ScheduleControl::InitTime);
    return now < today ? today : today + std::chrono::days(1);
}

int GroupOf(const Schedule* each) {
    return each->Status == ScheduleStatus::COMPLETE ? 2 : each->Status == ScheduleStatus::PROGRESS;
}

}

Schedule Schedule::Of(const ScheduleEntity& told) {
    Schedule schedule{.ObjectId = told.progressId, .Status = ScheduleStatus(told.status), .Value = told.progress};
    schedule.Data = ScheduleDataWrapper::GetData(told.code);
    if (schedule.Data) schedule.Type = schedule.Data->Type(), schedule.MissionData = schedule.Data->MissionData();
    return schedule;
}

void Schedule::IncreaseValue(int amount) {
    if (Status != ScheduleStatus::PROGRESS || amount < 1) return;
    Value = int(missions::Advance({Value, ValueMax()}, amount));
    if (Value >= ValueMax()) Status = ScheduleStatus::BEFORE_REWARD;
}

void ScheduleControl::Open(const std::vector<ScheduleEntity>& told) {
    Close();
    IsOpened = true;
    for (const ScheduleEntity& each : told) Map.push_back(Schedule::Of(each));
    ExpiredTime = NextDay(TimeControl::CurrentTime());
    UpdateDisplayList();
    CheckData();
}
void ScheduleControl::Close() {
    IsOpened = false;
    DisplayList.clear(), CompleteList.clear(), Map.clear();
}

void ScheduleControl::UpdateDisplayList() {
    DisplayList.clear();
    for (Schedule& each : Map) DisplayList.push_back(&each);
    Arrange(DisplayList, [](const Schedule* each) { return std::pair(GroupOf(each), each->Index()); });
    CompleteList.assign(std::ranges::find(DisplayList, ScheduleStatus::COMPLETE, &Schedule::Status), DisplayList.end());
}

DateTime ScheduleControl::LastExpiredTime() {
    return TimeExtension::MsStringToDateTime(Preferences::GetText(lastExpired, "-1"));
}
void ScheduleControl::SetLastExpiredTime(DateTime time) {
    Preferences::SetText(lastExpired, TimeExtension::DateTimeToUnixTimeMsString(time));
}

ScheduleControl::Code ScheduleControl::GetSchedule() { return Ask(ScheduleCommand::getScheduleData(), &Open); }

ScheduleControl::Code ScheduleControl::GetReward(const Schedule& schedule) {
    const int64_t id = schedule.ObjectId;
    const char* kind = schedule.Data && schedule.IconType() == 0 ? "Normal" : "Addition";
    return Ask(ScheduleCommand::getScheduleReward(id), [id, kind](ProvideWithExtraExp given) -> host::Routine {
        for (Schedule& each : Map)
            if (each.ObjectId == id) each.Status = ScheduleStatus::COMPLETE;
        UpdateDisplayList();
        TrackingBusinessControl::SendProvideList(given.reward, "Normal", "Schedule", "Schedule");
        TrackingControl::TrackEvent("05_schedule", "01_clear", "", "", "Quantity", 1, kind, 1);
        co_await ProvideControl::Deliver({{"all", std::move(given.reward)}});
        MissionControl::ScheduleComplete(1);
    });
}

ScheduleControl::Code ScheduleControl::AddSchedule(const Schedule& schedule, bool isOpenByAD) {
    const int price = isOpenByAD ? 0 : OpenDiamondCost;
    if (UserControl::Diamond() < price) return AtOnce(int(ResponseCode::NOT_ENOUGH_DIAMOND));
    return Ask(ScheduleCommand::addScheduleOpen(schedule.ObjectId, int16_t(schedule.Status)),
               [price](const std::vector<ScheduleEntity>& all) {
                   if (price) {
                       UserControl::DecreaseDiamond(price);
                       TrackingControl::TrackEvent("01_economy", "05_useDiamond", "Normal", "Schedule", "Quantity",
                                                   price, "Schedule", price);
                   }
                   Open(all);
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

void ScheduleControl::GetMission(MissionType type, const MissionAmount& amount) {
    if (!IsOpened) return;
    for (Schedule& each : Map)
        if (each.Status == ScheduleStatus::PROGRESS && each.MissionData && each.MissionData->Type() == type)
            each.IncreaseValue(amount(*each.MissionData));
    CheckNewMark();
}

void ScheduleControl::CheckNewMark() {
    const bool waits = std::ranges::count(Map, ScheduleStatus::BEFORE_REWARD, &Schedule::Status);
    IsNewMark.Set(waits || ExpiredTime != LastExpiredTime());
}

}
