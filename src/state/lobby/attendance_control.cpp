#include "state/lobby/attendance_control.h"

#include "foundation/text/parse_integer.h"
#include "foundation/text/split.h"
#include "masterdata/player/ask.h"
#include "network/command/attendance.h"
#include "state/platform/tracking_business_control.h"
#include "state/profile/mission_control.h"
#include "state/rewards/provide_control.h"
#include "wire/response_code.h"

#include <fmt/format.h>

namespace velmorine {
namespace {

using Rewards = std::vector<RecentProvide>;

// Extracts the event code from a tag: "attendanceEventReward_12", or "attendanceEventReward_12_3" with the day.
std::optional<int> ParseEventCode(const std::string& tag) {
    const auto parts = Split(tag, "_");
    if (tag.find("attendanceEventReward") == tag.npos || parts.size() < 2 || parts.size() > 3) return {};
    return ParseInteger<int>(parts[1]);
}

// Claims an event's rewards for today and stores them in ProvideControl under the day's tag. If the server sends none,
// they have already been claimed.
host::Routine ClaimEventRewards(int eventCode, std::function<void(int)> onDone) {
    const auto hasRewards = std::make_shared<bool>(false);
    const auto onSuccess = [eventCode, hasRewards](const Rewards& rewards) {
        int day = 1;
        for (auto& entry : AttendanceControl::eventAttendanceList)
            if (entry.attendanceCode == eventCode) day = entry.attendanceCount + 1;
        Rewards eventRewards;
        for (auto& reward : rewards)
            if (ParseEventCode(reward.tag) == eventCode) eventRewards.push_back(reward);
        *hasRewards = !eventRewards.empty();
        return ProvideControl::Deliver({{AttendanceControl::EventTag(eventCode, day), std::move(eventRewards)}});
    };
    const int code = co_await Ask(AttendanceCommand::checkEventAttendance(eventCode), onSuccess);
    onDone(code == ResponseCode::OK && !*hasRewards ? int(ResponseCode::REWARD_RECEIVED) : code);
}

}

void AttendanceControl::Open() {
    Close();
    IsOpened = true;
    ItemList.clear(), eventAttendanceList.clear(), pendingEvents.clear(), eventItemList.clear();
    if (!ComebackUserData) ComebackUserData.emplace();  // keeps data that a push message has already set
}

void AttendanceControl::Close() {
    if (!std::exchange(IsOpened, false)) return;
    ItemList.clear(), eventAttendanceList.clear(), pendingEvents.clear(), eventItemList.clear();
    ComebackUserData.reset(), LastOpenTime = DateNone, ConsecutiveCount = 0;
}

const AttendanceControl::AttendanceItem* AttendanceControl::Find(int day) {
    return IsOpened && day >= 1 && day <= std::ssize(ItemList) ? &ItemList[size_t(day) - 1] : nullptr;
}
const AttendanceControl::AttendanceEventItems* AttendanceControl::FindEventItems(int eventCode) {
    const auto found = eventItemList.find(eventCode);
    return IsOpened && found != eventItemList.end() ? &found->second : nullptr;
}

std::string AttendanceControl::GetMonthText(int month) {
    constexpr const char* names[] = {"JANUARY", "FEBRUARY", "MARCH",     "APRIL",   "MAY",      "JUNE",
                                     "JULY",    "AUGUST",   "SEPTEMBER", "OCTOBER", "NOVEMBER", "DECEMBER"};
    return month >= 1 && month <= 12 ? names[month - 1] : "";
}

bool AttendanceControl::IsValid(DateTime now) { return std::exchange(LastOpenTime, now).Date() != now.Date(); }

Answer<int> AttendanceControl::GetAttendanceInfo() {
    return OkOrExcept(Ask(AttendanceCommand::getAttendanceInfo(), [](const AttendanceInfo& info) {
        ConsecutiveCount = info.consecutiveCount;
        ItemList.clear();
        const auto takenDays = info.GetTakeRewardArray();
        for (int day = 1; day <= int(takenDays.size()); ++day)
            ItemList.push_back({nullptr, takenDays[size_t(day) - 1]});
        for (const DailyAttendance* row : AttendanceDataWrapper::DisplayList())
            if (row->Days() >= 1 && row->Days() <= std::ssize(ItemList)) ItemList[size_t(row->Days()) - 1].Data = row;
        while (!ItemList.empty() && !ItemList.back().Data) ItemList.pop_back();
    }));
}

Answer<int> AttendanceControl::CheckAttendance(std::string tag) {
    return Ask(AttendanceCommand::checkAttendance(), [tag](Rewards rewards) -> host::Routine {
        Rewards daily, consecutive;
        for (auto& reward : rewards) (reward.tag == ConsecutiveTag ? consecutive : daily).push_back(reward);
        co_await ProvideControl::Deliver({{tag, daily}, {ConsecutiveTag, consecutive}});
        MissionControl::AttendanceConsecutive();
        TrackingBusinessControl::SendProvideList(rewards, "Normal", "Daily", "Daily");
    });
}

std::string AttendanceControl::EventTag(int event, int day) {
    return fmt::format("attendanceEventReward_{}_{}", event, day);
}

Answer<int> AttendanceControl::GetEventAttendanceList() {
    return OkOrExcept(Ask(AttendanceCommand::getEventAttendanceList(), [](std::vector<EventAttendanceList>& events) {
        eventAttendanceList = std::move(events);
        eventItemList.clear();
        for (auto& entry : eventAttendanceList) {
            const AttendanceEvent* event = AttendanceEventDataWrapper::GetData(entry.attendanceCode);
            if (!event) continue;
            AttendanceEventItems& items = eventItemList[entry.attendanceCode];
            items = {event, {}};
            for (int day = 0; day < event->Days(); ++day)
                if (auto* data = AttendanceEventDataWrapper::GetDaysData(entry.attendanceCode, day))
                    items.DaysDatas.push_back(data);
        }
    }));
}

Answer<int> AttendanceControl::CheckEventAttendance(int eventCode) {
    Answer<int> answer;
    CoroutineTaskManager::AddTask(ClaimEventRewards(eventCode, answer.MakeCallback()));
    return answer;
}

bool AttendanceControl::IsComebackUser() {
    if (!ComebackUserData) return false;
    const auto& status = *ComebackUserData;
    const bool isOver = status.GetInfoDay != TimeControl::CurrentTime().Date() &&
                        status.ComebackDay == ComebackAttendanceDayCount();  // the calendar's last day was before today
    return status.IsComebackUser && !isOver;
}
int AttendanceControl::ComebackDay() {
    return ComebackUserData && ComebackUserData->IsComebackUser ? ComebackUserData->ComebackDay : 0;
}
int AttendanceControl::ComebackAttendanceDayCount() { return int(ComebackAttendanceDataWrapper::Map().size()); }
bool AttendanceControl::IsRewardedComebackAttendance() {
    return !IsComebackUser() || ComebackUserData->ComebackDay == ComebackUserData->RewardedDay;
}

void AttendanceControl::SetComebackAttendanceInfo(const ComebackAttendanceInfo& info) {
    ComebackUserData = {true, info.comebackDay, info.rewardedDay, TimeControl::CurrentTime().Date()};
}

Answer<int> AttendanceControl::ComebackAttendanceTakeReward() {
    return Ask(AttendanceCommand::comebackAttendanceTakeReward(), [](const Rewards& rewards) {
        if (ComebackUserData) ComebackUserData->RewardedDay = ComebackUserData->ComebackDay;
        return ProvideControl::Deliver({{"all", rewards}});
    });
}

}
