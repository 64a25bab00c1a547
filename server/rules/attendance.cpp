#include "attendance.h"

#include "foundation/time/time_extension.h"
#include "messages.h"
#include "missions.h"
#include "network/command/attendance.h"
#include "records/asset/attendance.h"
#include "store.h"

#include <fmt/format.h>

#include <algorithm>

// What the player gets for coming. Days are those of Seoul and Tokyo, and only go forward: a clock that is set back a
// little brings no day a second time. But what was taken more than a day ahead counts as yesterday's.
namespace velmorine::server {
namespace {

constexpr Sheet<AttendanceData> calendar{"attendancedata"};
constexpr Sheet<AttendanceConsecutiveData> track{"attendanceconsecutivedata"};
constexpr Sheet<AttendanceEventData> attendanceEvents{"attendanceeventdata"};
constexpr Sheet<AttendanceEventDaysData> eventDays{"attendanceeventdaysdata"};
constexpr Sheet<ComebackAttendanceData> comebackDays{"comebackattendancedata"};

constexpr int64_t longAway = 14 * 24 * hour;

DateTime DateOf(int64_t day) { return TimeExtension::MsToDateTime(day * 24 * hour - 9 * hour); }
int64_t MonthOf(int64_t day) { return DateOf(day).Year() * 12 + DateOf(day).Month(); }

// How far he has come in a calendar.
struct Visits {
    int64_t day = 0;        // the last one that he took
    int32_t count = 0;      // in the monthly calendar, without a gap
    int32_t taken = 0;      // a bit for each day of that month
    int64_t dayBefore = 0;  // both, before the last gap
    int32_t countBefore = 0;
    static void Fields(auto& f) {
        f("day", &Visits::day), f("count", &Visits::count), f("taken", &Visits::taken);
        f("dayBefore", &Visits::dayBefore), f("countBefore", &Visits::countBefore);
    }
    int64_t Time() const { return MonthOf(day); }
};
constexpr Shelf<Rounds<Visits>> monthly{"attendance"};
constexpr Shelf<Visits> ofEvents{"eventattendance"};  // by event
constexpr Shelf<Visits> comeback{"comeback"};

bool HasTaken(const Visit& visit, const Visits& visits) {
    const int64_t today = DayOf(visit.now);
    return visits.day >= today && visits.day <= today + 1;
}

void Take(Visit& visit, Visits& visits) {
    Demand(!HasTaken(visit, visits), ResponseCode::ATTENDANCE_HAD_REWARD);
    visits.day = DayOf(visit.now), ++visits.count;
}

// An item is named by its icon.
void Give(Visit& visit, Rewards& rewards, const std::string& tag, IconCode icon, int quantity) {
    constexpr std::pair<IconCode, ItemCategory> items[] = {
        {201, ItemCategory::FreeDiamond},    {202, ItemCategory::FreeRhythmPoint}, {203, ItemCategory::FreeHeadphone},
        {204, ItemCategory::FreeRuby},       {205, ItemCategory::PassTicket},      {210, ItemCategory::NicknameChanger},
        {211, ItemCategory::VideoWatchItem}, {212, ItemCategory::QX47_Ruby},       {213, ItemCategory::QX47_Sapphire},
        {214, ItemCategory::QX47_Emerald},   {216, ItemCategory::CardPackNormal},
    };
    const auto found = std::ranges::find(items, icon, &std::pair<IconCode, ItemCategory>::first);
    Demand(found != std::end(items));
    const size_t before = rewards.size();
    if (found->second != ItemCategory::CardPackNormal) Give(visit, rewards, found->second, quantity);
    else GiveCards(visit, rewards, found->second, Draw(visit, found->second, quantity));
    for (size_t i = before; i < rewards.size(); ++i) rewards[i].tag = tag;
}

void GiveAll(Visit& visit, Rewards& rewards, const std::string& tag, const auto& day) {
    const auto give = [&](auto& type, auto& icon, auto& quantity) {
        if (type && icon && quantity) Give(visit, rewards, tag, *icon, *quantity);
    };
    give(day.iconType1, day.icon1, day.quantity1), give(day.iconType2, day.icon2, day.quantity2);
    give(day.iconType3, day.icon3, day.quantity3), give(day.iconType4, day.icon4, day.quantity4);
    give(day.iconType5, day.icon5, day.quantity5);
}

// As it stands today: a new month begins anew, and so does the row of days after a gap.
Visits ThisMonth(Visit& visit) {
    const int64_t today = DayOf(visit.now);
    Visits visits = visit.GetRound(monthly, 0, MonthOf(today)).value_or(Visits());
    const bool wasAhead = visits.day > today + 1 && visits.dayBefore && visits.dayBefore <= today + 1;
    if (wasAhead) visits.day = visits.dayBefore, visits.count = visits.countBefore;  // there was no gap
    if (visits.day < today - 1) visits.dayBefore = visits.day, visits.countBefore = std::exchange(visits.count, 0);
    const int64_t bit = int64_t{1} << DateOf(today).Day();
    visits.taken &= int32_t(bit - 1);
    if (HasTaken(visit, visits)) visits.taken |= int32_t(bit);
    return visits;
}

AttendanceInfo Month(Visit& visit) {
    const Visits visits = ThisMonth(visit);
    AttendanceInfo info{.consecutiveCount = int16_t(visits.count)};
    int day = 0;
    for (bool* isTaken :
         {&info.day1,  &info.day2,  &info.day3,  &info.day4,  &info.day5,  &info.day6,  &info.day7,  &info.day8,
          &info.day9,  &info.day10, &info.day11, &info.day12, &info.day13, &info.day14, &info.day15, &info.day16,
          &info.day17, &info.day18, &info.day19, &info.day20, &info.day21, &info.day22, &info.day23, &info.day24,
          &info.day25, &info.day26, &info.day27, &info.day28, &info.day29, &info.day30, &info.day31})
        *isTaken = visits.taken & 1 << ++day;
    return info;
}

Rewards TakeToday(Visit& visit) {
    Visits visits = ThisMonth(visit);
    Take(visit, visits);
    const DateTime today = DateOf(visits.day);
    visits.taken |= 1 << today.Day();
    const auto isThisMonth = [&](auto& row) { return row.years == today.Year() && row.months == today.Month(); };
    Rewards rewards;
    for (auto& row : visit.content.Rows(calendar))
        if (isThisMonth(row) && row.days == today.Day()) GiveAll(visit, rewards, "attendanceReward", row);
    for (auto& row : visit.content.Rows(track))
        if (isThisMonth(row) && row.consecutive == visits.count)
            Give(visit, rewards, "attendanceConsecutiveReward", row.icon, row.quantity);
    visit.PutRound(monthly, 0, visits);
    Count(visit, MissionType::ATTENDANCE_CONSECUTIVE);
    return rewards;
}

Visits OfEvent(Visit& visit, int event) { return visit.Get(ofEvents, event).value_or(Visits()); }

std::vector<EventAttendanceList> Events(Visit& visit) {
    std::vector<EventAttendanceList> all;
    for (auto& event : visit.content.Rows(attendanceEvents)) {
        // After three calm days, a new player has a calendar of his own for a week. Those of the season come after it.
        if (IsInFirstDays(visit, event.timeStartAt ? 10 : 3)) continue;
        const Visits visits = OfEvent(visit, event.code);
        const bool isTaken = HasTaken(visit, visits);
        if (IsOn(event, visit.now) && (isTaken || visits.count < event.days))
            all.push_back({event.code, int16_t(visits.count - isTaken), isTaken});
    }
    return all;
}

Rewards TakeEvent(Visit& visit, int32_t code) {
    const AttendanceEventData& event = visit.Row(attendanceEvents, int16_t(code));
    Demand(event.code == code && IsOn(event, visit.now), ResponseCode::DATE_MISMATCH);
    Visits visits = OfEvent(visit, code);
    Demand(!HasTaken(visit, visits) && visits.count < event.days, ResponseCode::REWARD_RECEIVED);
    Take(visit, visits);
    Rewards rewards;
    for (auto& row : visit.content.Rows(eventDays))
        if (row.eventCode == code && row.days == visits.count)
            GiveAll(visit, rewards, fmt::format("attendanceEventReward_{}_{}", code, visits.count), row);
    visit.Put(ofEvents, code, visits);
    return rewards;
}

// Each day of his calendar waits until he comes.
void TellOfComeback(Visit& visit) {
    const auto visits = visit.Get(comeback);
    if (!visits) return;
    const bool isTaken = HasTaken(visit, *visits);
    if (!isTaken && visits->count >= std::ssize(visit.content.Rows(comebackDays))) return visit.Remove(comeback, 0);
    visit.Tell("comebackAttendanceAvailable", ComebackAttendanceInfo{int16_t(visits->count + !isTaken),
                                                                     int16_t(visits->count), ComebackPurchases(visit)});
}

Rewards TakeComebackDay(Visit& visit) {
    auto visits = visit.Get(comeback);
    Demand(visits && !HasTaken(visit, *visits), ResponseCode::ATTENDANCE_HAD_REWARD);
    const auto& day = visit.Row(comebackDays, int16_t(visits->count));
    Take(visit, *visits);
    Rewards rewards;
    Give(visit, rewards, "", day.icon, day.quantity);
    visit.Put(comeback, 0, *visits);
    TellOfComeback(visit);
    return rewards;
}

// Has come for some days, and was away before.
void ShowAttendance(Visit& visit) {
    const int64_t today = DayOf(visit.now);
    Visits month{.day = today - 1, .count = std::min(DateOf(today).Day() - 1, 6)};
    for (int day = 1; day < DateOf(today).Day(); ++day)
        if (day != 2 && day != 9) month.taken |= 1 << day;
    visit.PutRound(monthly, 0, month);
    visit.Put(comeback, 0, Visits{.day = today - 1, .count = 2});
    for (auto& event : visit.content.Rows(attendanceEvents)) visit.Put(ofEvents, event.code, Visits{today - 1, 3, 0});
}

}

void WelcomeBack(Visit& visit) {
    const int64_t last = visit.player.lastLogin;
    if (last && visit.now - last >= longAway) visit.Put(comeback, 0, Visits());
    TellOfComeback(visit);
}

bool HasComeBack(Visit& visit) { return visit.Get(comeback).has_value(); }

void AddAttendance(Rules& rules) {
    rules.ForShowcase(ShowAttendance);
    rules.On(AttendanceCommand::getAttendanceInfo, [](Visit& visit) {
        TellOfComeback(visit);
        return Month(visit);
    });
    rules.On(AttendanceCommand::checkAttendance, TakeToday);
    rules.On(AttendanceCommand::getEventAttendanceList, Events);
    rules.On(AttendanceCommand::checkEventAttendance, TakeEvent);
    rules.On(AttendanceCommand::comebackAttendanceTakeReward, TakeComebackDay);
}

}
