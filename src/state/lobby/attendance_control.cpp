/*
 * Holds the state of three kinds of attendance calendar: the monthly one, those of events and the
 * one for returning players. Loading combines the server's progress with rows of the local tables,
 * and the display reads the result through the Find methods. Claiming passes the rewards to
 * ProvideControl under tags by which they can be found later. Open and Close bound the signed-in
 * period; the Find methods return null outside it.
 */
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

// Extracts the event code from a reward's tag, such as "attendanceEventReward_12" or, with the day,
// "attendanceEventReward_12_3".
std::optional<int> ParseEventCode(const std::string& tag) {
    // The prefix has no underscore of its own, so the event code is the second part whether or not
    // a day follows: "attendanceEventReward_12_3" splits into three parts with "12" in the middle.
    const auto tagParts = Split(tag, "_");
    if (tag.find("attendanceEventReward") == tag.npos || tagParts.size() < 2 || tagParts.size() > 3) return {};
    return ParseInteger<int>(tagParts[1]);
}

// Claims an event's rewards for today and stores them in ProvideControl under the day's tag. If the response contains
// none, passes REWARD_RECEIVED to `onDone`.
host::Routine ClaimEventRewards(int eventCode, std::function<void(int)> onDone) {
    // Shared because the callback can't assign to its own captured copies, yet has to report its
    // finding to the code after the wait.
    const auto hasRewards = std::make_shared<bool>(false);
    const auto onSuccess = [eventCode, hasRewards](const Rewards& rewards) {
        // The day being claimed is one more than the days counted so far: with a count of 4 for
        // event 12, the tag becomes "attendanceEventReward_12_5". An event missing from the list
        // is taken to be on day 1.
        int day = 1;
        for (auto& eventAttendance : AttendanceControl::eventAttendanceList)
            if (eventAttendance.attendanceCode == eventCode) day = eventAttendance.attendanceCount + 1;
        Rewards eventRewards;
        // Rewards with another event's code, or with a tag that has none, are left out and so
        // don't count as a successful claim.
        for (auto& reward : rewards)
            if (ParseEventCode(reward.tag) == eventCode) eventRewards.push_back(reward);
        *hasRewards = !eventRewards.empty();
        return ProvideControl::Deliver({{AttendanceControl::EventTag(eventCode, day), std::move(eventRewards)}});
    };
    const int code = co_await Ask(AttendanceCommand::checkEventAttendance(eventCode), onSuccess);
    // Only an OK without rewards is turned into REWARD_RECEIVED. Error codes are passed on
    // unchanged.
    onDone(code == ResponseCode::OK && !*hasRewards ? int(ResponseCode::REWARD_RECEIVED) : code);
}

}

// Close resets everything if a previous session is still open. If none is, it returns at once,
// which is why the lists are cleared again here and why comeback data set before signing in
// survives.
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
    constexpr const char* monthNames[] = {"JANUARY", "FEBRUARY", "MARCH",     "APRIL",   "MAY",      "JUNE",
                                          "JULY",    "AUGUST",   "SEPTEMBER", "OCTOBER", "NOVEMBER", "DECEMBER"};
    return month >= 1 && month <= 12 ? monthNames[month - 1] : "";
}

// Changes state: the old time is swapped out and compared by date, so a second call on the same
// day returns false. After 23:50 on the 5th, a call at 00:05 on the 6th returns true and one at
// 00:06 false.
bool AttendanceControl::IsValid(DateTime now) { return std::exchange(LastOpenTime, now).Date() != now.Date(); }

Answer<int> AttendanceControl::GetAttendanceInfo() {
    return OkOrExcept(Ask(AttendanceCommand::getAttendanceInfo(), [](const AttendanceInfo& attendance) {
        ConsecutiveCount = attendance.consecutiveCount;
        ItemList.clear();
        const auto rewardsTaken = attendance.GetTakeRewardArray();
        // The server's array sets the number of days. The table rows are attached afterwards, and
        // days at the end without a row are dropped: 31 flags with rows up to day 30 leave 30
        // items. A gap in the middle stays, with null `Data`, so that the index still matches the
        // day.
        for (int day = 1; day <= int(rewardsTaken.size()); ++day)
            ItemList.push_back({nullptr, rewardsTaken[size_t(day) - 1]});
        for (const DailyAttendance* calendarDay : AttendanceDataWrapper::DisplayList())
            if (calendarDay->Days() >= 1 && calendarDay->Days() <= std::ssize(ItemList))
                ItemList[size_t(calendarDay->Days()) - 1].Data = calendarDay;
        while (!ItemList.empty() && !ItemList.back().Data) ItemList.pop_back();
    }));
}

Answer<int> AttendanceControl::CheckAttendance(std::string dailyTag) {
    // `rewards` is taken by value because it is read again after the wait. A coroutine keeps its
    // parameters, but a reference could outlive what it refers to.
    return Ask(AttendanceCommand::checkAttendance(), [dailyTag](Rewards rewards) -> host::Routine {
        Rewards dailyRewards, consecutiveRewards;
        // Everything without the consecutive tag counts as a daily reward, whatever its own tag
        // says.
        for (auto& reward : rewards)
            (reward.tag == ConsecutiveTag ? consecutiveRewards : dailyRewards).push_back(reward);
        co_await ProvideControl::Deliver({{dailyTag, dailyRewards}, {ConsecutiveTag, consecutiveRewards}});
        MissionControl::AttendanceConsecutive();
        TrackingBusinessControl::SendProvideList(rewards, "Normal", "Daily", "Daily");
    });
}

std::string AttendanceControl::EventTag(int eventCode, int day) {
    return fmt::format("attendanceEventReward_{}_{}", eventCode, day);
}

Answer<int> AttendanceControl::GetEventAttendanceList() {
    return OkOrExcept(Ask(AttendanceCommand::getEventAttendanceList(), [](std::vector<EventAttendanceList>& events) {
        eventAttendanceList = std::move(events);
        eventItemList.clear();
        for (auto& eventAttendance : eventAttendanceList) {
            const AttendanceEvent* event = AttendanceEventDataWrapper::GetData(eventAttendance.attendanceCode);
            // The event stays in eventAttendanceList, but FindEventItems returns null for it.
            if (!event) continue;
            AttendanceEventItems& eventItems = eventItemList[eventAttendance.attendanceCode];
            eventItems = {event, {}};
            // Days without a row are skipped, so a position in DaysDatas matches the day only if
            // no earlier day is missing.
            for (int dayIndex = 0; dayIndex < event->Days(); ++dayIndex)
                if (auto* dayData = AttendanceEventDataWrapper::GetDaysData(eventAttendance.attendanceCode, dayIndex))
                    eventItems.DaysDatas.push_back(dayData);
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
    // With a calendar of 7 days, day 7 received yesterday means it is over, while day 7 received
    // today still counts. Day 6 received yesterday doesn't end it either.
    const bool isCalendarOver =
        status.GetInfoDay != TimeControl::CurrentTime().Date() &&
        status.ComebackDay == ComebackAttendanceDayCount();  // the calendar had reached its last day before today
    return status.IsComebackUser && !isCalendarOver;
}
// Unlike IsComebackUser, this doesn't check whether the calendar is over, so it can still give the
// last day afterwards.
int AttendanceControl::ComebackDay() {
    return ComebackUserData && ComebackUserData->IsComebackUser ? ComebackUserData->ComebackDay : 0;
}
int AttendanceControl::ComebackAttendanceDayCount() { return int(ComebackAttendanceDataWrapper::Map().size()); }
bool AttendanceControl::IsRewardedComebackAttendance() {
    // IsComebackUser comes first because it also makes sure that ComebackUserData is set. On day 3
    // with day 2 rewarded the result is false, so there is something to claim.
    return !IsComebackUser() || ComebackUserData->ComebackDay == ComebackUserData->RewardedDay;
}

void AttendanceControl::SetComebackAttendanceInfo(const ComebackAttendanceInfo& attendance) {
    ComebackUserData = {true, attendance.comebackDay, attendance.rewardedDay, TimeControl::CurrentTime().Date()};
}

Answer<int> AttendanceControl::ComebackAttendanceTakeReward() {
    return Ask(AttendanceCommand::comebackAttendanceTakeReward(), [](const Rewards& rewards) {
        // The check is needed because Close may have reset the data while the request was running.
        // Marking the day makes IsRewardedComebackAttendance true without asking the server again.
        if (ComebackUserData) ComebackUserData->RewardedDay = ComebackUserData->ComebackDay;
        return ProvideControl::Deliver({{"all", rewards}});
    });
}

}
