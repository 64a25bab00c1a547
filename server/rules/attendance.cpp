#include "attendance.h"

#include "foundation/time/time_extension.h"
#include "goods.h"
#include "items.h"
#include "missions.h"
#include "network/command/attendance.h"
#include "news.h"
#include "records/asset/attendance.h"
#include "store.h"

#include <fmt/format.h>

#include <algorithm>

// Daily rewards for visiting the game. Days are those of Seoul and Tokyo. Each date gives its reward once, in any
// order, because the clock may be wrong for a while.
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

struct MonthVisits {
    int64_t day = 0;    // any day of the month
    int32_t taken = 0;  // a bit for each day of the month
    static void Fields(auto& f) { f("day", &MonthVisits::day), f("taken", &MonthVisits::taken); }
    int64_t Time() const { return MonthOf(day); }
};
constexpr Shelf<Rounds<MonthVisits>> monthly{"attendance"};

struct Visits {  // for calendars that count visits instead of dates
    int32_t count = 0;
    int64_t day = 0;              // of the last visit
    std::vector<int64_t> before;  // days of the earlier visits
    static void Fields(auto& f) { f("count", &Visits::count), f("day", &Visits::day), f("before", &Visits::before); }
};
constexpr Shelf<Visits> ofEvents{"eventattendance"};  // key: event code
constexpr Shelf<Visits> comeback{"comeback"};
constexpr Shelf<int64_t> laterLogin{"laterlogin"};  // the last login before the clock was set back

bool HasTaken(const RequestContext& context, const Visits& visits) {
    const int64_t today = DayOf(context.now);
    return visits.day == today || std::ranges::count(visits.before, today);
}

void Take(RequestContext& context, Visits& visits) {
    Require(!HasTaken(context, visits), ResponseCode::ATTENDANCE_HAD_REWARD);
    visits.before.push_back(std::exchange(visits.day, DayOf(context.now)));
    ++visits.count;
}

void Give(RequestContext& context, Rewards& rewards, const std::string& tag, IconCode icon, int quantity) {
    const ItemCategory item = ItemOf(icon);
    Require(item != ItemCategory::None);
    const size_t before = rewards.size();
    GiveItem(context, rewards, ItemCode(item), quantity);
    for (size_t i = before; i < rewards.size(); ++i) rewards[i].tag = tag;
}

void GiveAll(RequestContext& context, Rewards& rewards, const std::string& tag, const auto& day) {
    const auto give = [&](auto& type, auto& icon, auto& quantity) {
        if (type && icon && quantity) Give(context, rewards, tag, *icon, *quantity);
    };
    give(day.iconType1, day.icon1, day.quantity1), give(day.iconType2, day.icon2, day.quantity2);
    give(day.iconType3, day.icon3, day.quantity3), give(day.iconType4, day.icon4, day.quantity4);
    give(day.iconType5, day.icon5, day.quantity5);
}

MonthVisits ThisMonth(RequestContext& context) {
    const int64_t today = DayOf(context.now);
    return context.GetRound(monthly, 0, MonthOf(today)).value_or(MonthVisits{.day = today});
}

// Returns the length of the series of collected days that includes `day`, or 0 if that day wasn't collected.
int RowWith(const MonthVisits& month, int day) {
    const auto isTaken = [&](int each) { return uint64_t{uint32_t(month.taken)} >> each & 1; };
    if (!isTaken(day)) return 0;
    int first = day, last = day;
    while (isTaken(first - 1)) --first;
    while (isTaken(last + 1)) ++last;
    return last - first + 1;
}

AttendanceInfo Month(RequestContext& context) {
    const MonthVisits month = ThisMonth(context);
    const int today = DateOf(DayOf(context.now)).Day(), row = RowWith(month, today);
    AttendanceInfo info{.consecutiveCount = int16_t(row ? row : RowWith(month, today - 1))};
    int day = 0;
    for (bool* isTaken :
         {&info.day1,  &info.day2,  &info.day3,  &info.day4,  &info.day5,  &info.day6,  &info.day7,  &info.day8,
          &info.day9,  &info.day10, &info.day11, &info.day12, &info.day13, &info.day14, &info.day15, &info.day16,
          &info.day17, &info.day18, &info.day19, &info.day20, &info.day21, &info.day22, &info.day23, &info.day24,
          &info.day25, &info.day26, &info.day27, &info.day28, &info.day29, &info.day30, &info.day31})
        *isTaken = month.taken & 1 << ++day;
    return info;
}

Rewards TakeToday(RequestContext& context) {
    MonthVisits month = ThisMonth(context);
    const DateTime today = DateOf(DayOf(context.now));
    const int day = today.Day();
    Require(!RowWith(month, day), ResponseCode::ATTENDANCE_HAD_REWARD);
    const int before = std::max(RowWith(month, day - 1), RowWith(month, day + 1));  // filling a gap can join two series
    month.taken |= 1 << day;
    const int now = RowWith(month, day);
    const auto isThisMonth = [&](auto& row) { return row.years == today.Year() && row.months == today.Month(); };
    Rewards rewards;
    for (auto& row : context.content.Rows(calendar))
        if (isThisMonth(row) && row.days == day) GiveAll(context, rewards, "attendanceReward", row);
    for (auto& row : context.content.Rows(track))
        if (isThisMonth(row) && before < row.consecutive && row.consecutive <= now)
            Give(context, rewards, "attendanceConsecutiveReward", row.icon, row.quantity);
    context.PutRound(monthly, 0, month);
    Count(context, MissionType::ATTENDANCE_CONSECUTIVE);
    return rewards;
}

// Seasonal calendars recur every year and restart: only days of the current season count.
Visits OfEvent(RequestContext& context, const AttendanceEventData& event) {
    Visits visits = context.Get(ofEvents, event.code).value_or(Visits());
    if (!event.timeStartAt || !event.timeEndAt) return visits;
    const auto isOfThisTime = [first = DayOf(*event.timeStartAt), last = DayOf(*event.timeEndAt)](int64_t day) {
        return first <= day && day <= last;
    };
    visits.count = int32_t(isOfThisTime(visits.day) + std::ranges::count_if(visits.before, isOfThisTime));
    return visits;
}

std::vector<EventAttendanceList> Events(RequestContext& context) {
    std::vector<EventAttendanceList> all;
    for (auto& event : context.content.Rows(attendanceEvents)) {
        // After their first three days, new players have a calendar of their own for a week. Seasonal ones come later.
        if (IsInFirstDays(context, event.timeStartAt ? 10 : 3)) continue;
        const Visits visits = OfEvent(context, event);
        const bool isTaken = HasTaken(context, visits);
        if (IsOn(event, context.now) && (isTaken || visits.count < event.days))
            all.push_back({event.code, int16_t(visits.count - isTaken), isTaken});
    }
    return all;
}

Rewards TakeEvent(RequestContext& context, int32_t code) {
    const AttendanceEventData& event = context.Row(attendanceEvents, int16_t(code));
    Require(event.code == code && IsOn(event, context.now), ResponseCode::DATE_MISMATCH);
    Visits visits = OfEvent(context, event);
    Require(!HasTaken(context, visits) && visits.count < event.days, ResponseCode::REWARD_RECEIVED);
    Take(context, visits);
    Rewards rewards;
    for (auto& row : context.content.Rows(eventDays))
        if (row.eventCode == code && row.days == visits.count)
            GiveAll(context, rewards, fmt::format("attendanceEventReward_{}_{}", code, visits.count), row);
    context.Put(ofEvents, code, visits);
    return rewards;
}

// Notifies the game of the calendar for returning players. It only moves on when its current day is collected.
void TellOfComeback(RequestContext& context) {
    const auto visits = context.Get(comeback);
    if (!visits) return;
    const bool isTaken = HasTaken(context, *visits);
    if (!isTaken && visits->count >= std::ssize(context.content.Rows(comebackDays))) return context.Remove(comeback, 0);
    context.Tell(
        "comebackAttendanceAvailable",
        ComebackAttendanceInfo{int16_t(visits->count + !isTaken), int16_t(visits->count), ComebackPurchases(context)});
}

Rewards TakeComebackDay(RequestContext& context) {
    auto visits = context.Get(comeback);
    Require(visits && !HasTaken(context, *visits), ResponseCode::ATTENDANCE_HAD_REWARD);
    const auto& day = context.Row(comebackDays, int16_t(visits->count));
    Take(context, *visits);
    Rewards rewards;
    Give(context, rewards, "", day.icon, day.quantity);
    context.Put(comeback, 0, *visits);
    TellOfComeback(context);
    return rewards;
}

// The showcase player has missed only a few days this month, and returned after a long absence.
void ShowAttendance(RequestContext& context) {
    const int64_t today = DayOf(context.now);
    MonthVisits month{.day = today};
    for (int day = 1; day < DateOf(today).Day(); ++day)
        if (day != 2 && day != DateOf(today).Day() - 7) month.taken |= 1 << day;
    context.PutRound(monthly, 0, month);
    context.Put(comeback, 0, Visits{.count = 2, .day = today - 1});
    for (auto& event : context.content.Rows(attendanceEvents))
        context.Put(ofEvents, event.code, Visits{.count = 3, .day = today - 1, .before = {today - 3, today - 2}});
}

}

void WelcomeBack(RequestContext& context) {
    int64_t last = context.player.lastLogin;
    int64_t later = context.Get(laterLogin).value_or(0);
    if (last > context.now) context.Put(laterLogin, 0, later = last);
    if (later <= context.now) last = std::max(last, later);
    if (last && context.now - last >= longAway) {
        Visits visits = context.Get(comeback).value_or(Visits());
        visits.count = 0;
        context.Put(comeback, 0, visits);
        ForgetComebackPurchases(context);
        GreetWithNotices(context);
    }
    TellOfComeback(context);
}

bool HasComeBack(RequestContext& context) { return context.Get(comeback).has_value(); }

void AddAttendance(Rules& rules) {
    rules.ForShowcase(ShowAttendance);
    rules.On(AttendanceCommand::getAttendanceInfo, [](RequestContext& context) {
        TellOfComeback(context);
        return Month(context);
    });
    rules.On(AttendanceCommand::checkAttendance, TakeToday);
    rules.On(AttendanceCommand::getEventAttendanceList, Events);
    rules.On(AttendanceCommand::checkEventAttendance, TakeEvent);
    rules.On(AttendanceCommand::comebackAttendanceTakeReward, TakeComebackDay);
}

}
