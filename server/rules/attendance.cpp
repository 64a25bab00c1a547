/*
 * Keeps three kinds of reward calendar: one that follows the days of the month, event calendars,
 * and one for players who return after two weeks. DayOf(context.now) decides what counts as today
 * in all of them. Monthly progress is a bit mask per month, while the other two kinds share
 * CalendarProgress and advance by one step per collected reward. Collecting follows one pattern:
 * read the record, refuse if today is already in it, mark today, give the rewards and save.
 * UpdateComebackCalendar starts the returning player's calendar, and PushComebackStatus reports it
 * and removes it when it is finished.
 */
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

// Daily login rewards. Players can collect the reward of each calendar once a day. Days start at midnight in Seoul and
// Tokyo. Each collected day is stored, not just the last one, because the clock may be wrong for a while.
namespace velmorine::server {
namespace {

constexpr Sheet<AttendanceData> monthlyRewardSheet{"attendancedata"};
constexpr Sheet<AttendanceConsecutiveData> consecutiveRewardSheet{"attendanceconsecutivedata"};
constexpr Sheet<AttendanceEventData> attendanceEventSheet{"attendanceeventdata"};
constexpr Sheet<AttendanceEventDaysData> eventDaySheet{"attendanceeventdaysdata"};
constexpr Sheet<ComebackAttendanceData> comebackDaySheet{"comebackattendancedata"};

constexpr int64_t absenceForComeback = 14 * 24 * hour;

// Seoul is nine hours ahead of UTC, so day N starts at N * 24 - 9 hours UTC. Day 1 starts 15 hours
// after the beginning of 1970 in UTC.
DateTime ToDate(int64_t day) { return TimeExtension::MsToDateTime(day * 24 * hour - 9 * hour); }
// Numbers months consecutively across years: December 2023 gives 2023 * 12 + 12 = 24288 and
// January 2024 gives 24289. The same month of another year therefore has a different number.
int64_t MonthNumber(int64_t day) { return ToDate(day).Year() * 12 + ToDate(day).Month(); }

struct MonthProgress {
    int64_t day = 0;            // any day in this record's month
    int32_t collectedDays = 0;  // bit mask: bit 1 stands for the first day of the month
    static void VisitFields(auto& visit) {
        visit("day", &MonthProgress::day), visit("taken", &MonthProgress::collectedDays);
    }
    int64_t OccurrenceId() const { return MonthNumber(day); }
};
constexpr Shelf<EventRecords<MonthProgress>> monthProgress{"attendance"};

struct CalendarProgress {  // for calendars that advance with each collected reward instead of following the date
    int32_t count = 0;
    int64_t lastRewardDay = 0;               // days since 1970; 0 before the first reward
    std::vector<int64_t> earlierRewardDays;  // earlier values of `lastRewardDay`
    static void VisitFields(auto& visit) {
        visit("count", &CalendarProgress::count), visit("day", &CalendarProgress::lastRewardDay),
            visit("before", &CalendarProgress::earlierRewardDays);
    }
};
constexpr Shelf<CalendarProgress> eventProgress{"eventattendance"};  // key: event code
constexpr Shelf<CalendarProgress> comebackProgress{"comeback"};
constexpr Shelf<int64_t> loginBeforeClockReset{"laterlogin"};  // time of the last login before the clock was set back

// The earlier days matter when the clock has run ahead. If day 105 was collected too soon and day
// 100 after the correction, `lastRewardDay` is 100, but day 105 is still refused when it really
// comes.
bool HasCollectedToday(const RequestContext& context, const CalendarProgress& progress) {
    const int64_t today = DayOf(context.now);
    return progress.lastRewardDay == today || std::ranges::count(progress.earlierRewardDays, today);
}

void MarkTodayCollected(RequestContext& context, CalendarProgress& progress) {
    Require(!HasCollectedToday(context, progress), ResponseCode::ATTENDANCE_HAD_REWARD);
    // The first reward moves the initial 0 into the list. As a day number, it lies at the start of
    // 1970, so GetEventProgress doesn't count it for a later season.
    progress.earlierRewardDays.push_back(std::exchange(progress.lastRewardDay, DayOf(context.now)));
    ++progress.count;
}

void GiveIconReward(RequestContext& context, Rewards& rewards, const std::string& tag, IconCode icon, int quantity) {
    const ItemCategory item = ItemForIcon(icon);
    Require(item != ItemCategory::None);
    const size_t oldCount = rewards.size();
    GiveItem(context, rewards, ItemCode(item), quantity);
    for (size_t i = oldCount; i < rewards.size(); ++i) rewards[i].tag = tag;
}

// Accepts any row type with these five slots, such as monthly and event days. A slot without a
// type, icon or quantity is skipped. The type is only checked for presence; the icon decides which
// item is given.
void GiveDayRewards(RequestContext& context, Rewards& rewards, const std::string& tag, const auto& dayRow) {
    const auto giveIfSet = [&](auto& type, auto& icon, auto& quantity) {
        if (type && icon && quantity) GiveIconReward(context, rewards, tag, *icon, *quantity);
    };
    giveIfSet(dayRow.iconType1, dayRow.icon1, dayRow.quantity1),
        giveIfSet(dayRow.iconType2, dayRow.icon2, dayRow.quantity2);
    giveIfSet(dayRow.iconType3, dayRow.icon3, dayRow.quantity3),
        giveIfSet(dayRow.iconType4, dayRow.icon4, dayRow.quantity4);
    giveIfSet(dayRow.iconType5, dayRow.icon5, dayRow.quantity5);
}

// Before the first reward of a month there is no record, so an empty one is returned. It isn't
// stored until a reward is collected.
MonthProgress CurrentMonthProgress(RequestContext& context) {
    const int64_t today = DayOf(context.now);
    return context.FindEventRecord(monthProgress, 0, MonthNumber(today)).value_or(MonthProgress{.day = today});
}

// Returns the length of the streak of collected days that includes `day`, or 0 if `day` wasn't collected.
int StreakLength(const MonthProgress& month, int day) {
    // Day 31 uses the sign bit. The cast to 32 unsigned bits stops it from spreading to higher
    // bits, and the 64-bit value makes it valid to ask for day 32. Bit 0 is never set and day 32
    // is always empty, so the searches below stop at both ends of the month.
    const auto isCollected = [&](int dayOfMonth) { return uint64_t{uint32_t(month.collectedDays)} >> dayOfMonth & 1; };
    if (!isCollected(day)) return 0;
    int firstDay = day, lastDay = day;
    while (isCollected(firstDay - 1)) --firstDay;
    while (isCollected(lastDay + 1)) ++lastDay;
    return lastDay - firstDay + 1;
}

AttendanceInfo GetMonthlyAttendance(RequestContext& context) {
    const MonthProgress month = CurrentMonthProgress(context);
    const int today = ToDate(DayOf(context.now)).Day(), streak = StreakLength(month, today);
    // Until today's reward is collected, the streak up to yesterday is shown. With days 3 to 5
    // collected, the count on day 6 is 3 before collecting and 4 after. On the first of the month,
    // yesterday is day 0, which gives 0.
    AttendanceInfo attendance{.consecutiveCount = int16_t(streak ? streak : StreakLength(month, today - 1))};
    int day = 0;
    for (bool* dayField :
         {&attendance.day1,  &attendance.day2,  &attendance.day3,  &attendance.day4,  &attendance.day5,
          &attendance.day6,  &attendance.day7,  &attendance.day8,  &attendance.day9,  &attendance.day10,
          &attendance.day11, &attendance.day12, &attendance.day13, &attendance.day14, &attendance.day15,
          &attendance.day16, &attendance.day17, &attendance.day18, &attendance.day19, &attendance.day20,
          &attendance.day21, &attendance.day22, &attendance.day23, &attendance.day24, &attendance.day25,
          &attendance.day26, &attendance.day27, &attendance.day28, &attendance.day29, &attendance.day30,
          &attendance.day31})
        *dayField = month.collectedDays & 1 << ++day;
    return attendance;
}

Rewards CollectDailyReward(RequestContext& context) {
    MonthProgress month = CurrentMonthProgress(context);
    const DateTime today = ToDate(DayOf(context.now));
    const int day = today.Day();
    Require(!StreakLength(month, day), ResponseCode::ATTENDANCE_HAD_REWARD);
    // Today can fill a gap between two streaks. Bonuses for the longer one were already given.
    const int longestAdjacentStreak = std::max(StreakLength(month, day - 1), StreakLength(month, day + 1));
    // From here on, the streak of a neighbouring day would include today, so the old streaks must
    // be measured before this.
    month.collectedDays |= 1 << day;
    const int newStreak = StreakLength(month, day);
    const auto isThisMonth = [&](auto& row) { return row.years == today.Year() && row.months == today.Month(); };
    Rewards rewards;
    for (auto& row : context.content.Rows(monthlyRewardSheet))
        if (isThisMonth(row) && row.days == day) GiveDayRewards(context, rewards, "attendanceReward", row);
    // If days 1 to 3 and 5 to 6 are collected, day 4 raises the longest streak from 3 to 6, so the
    // bonuses for 4, 5 and 6 days are given together. Without a later streak, only the bonus for
    // the new length is due.
    for (auto& row : context.content.Rows(consecutiveRewardSheet))
        if (isThisMonth(row) && longestAdjacentStreak < row.consecutive && row.consecutive <= newStreak)
            GiveIconReward(context, rewards, "attendanceConsecutiveReward", row.icon, row.quantity);
    context.SaveEventRecord(monthProgress, 0, month);
    AdvanceMissions(context, MissionType::ATTENDANCE_CONSECUTIVE);
    return rewards;
}

// Seasonal calendars start over each season, so only days in the current season count.
CalendarProgress GetEventProgress(RequestContext& context, const AttendanceEventData& event) {
    CalendarProgress progress = context.Get(eventProgress, event.code).value_or(CalendarProgress());
    if (!event.timeStartAt || !event.timeEndAt) return progress;
    const auto isInSeason = [firstDay = DayOf(*event.timeStartAt), lastDay = DayOf(*event.timeEndAt)](int64_t day) {
        return firstDay <= day && day <= lastDay;
    };
    // With a season from day 200 to 210, a last reward on day 205 and earlier ones on days 0, 100
    // and 204, the count is 2. It replaces the stored count, which may include old seasons.
    progress.count =
        int32_t(isInSeason(progress.lastRewardDay) + std::ranges::count_if(progress.earlierRewardDays, isInSeason));
    return progress;
}

std::vector<EventAttendanceList> ListEventCalendars(RequestContext& context) {
    std::vector<EventAttendanceList> calendars;
    for (auto& event : context.content.Rows(attendanceEventSheet)) {
        // Event calendars are introduced gradually: the one for beginners, which has no start date, appears after three
        // days, and seasonal ones after ten.
        if (IsWithinFirstDays(context, event.timeStartAt ? 10 : 3)) continue;
        const CalendarProgress progress = GetEventProgress(context, event);
        const bool isCollected = HasCollectedToday(context, progress);
        // A calendar whose last reward was collected today stays listed until the day ends. The
        // number sent leaves out today's reward: after the seventh of seven it is 6. On the next
        // day, 7 < 7 fails and the calendar is gone.
        if (IsActive(event, context.now) && (isCollected || progress.count < event.days))
            calendars.push_back({event.code, int16_t(progress.count - isCollected), isCollected});
    }
    return calendars;
}

Rewards CollectEventReward(RequestContext& context, int32_t eventCode) {
    const AttendanceEventData& event = context.RequireRow(attendanceEventSheet, int16_t(eventCode));
    // The row is looked up with a 16-bit code, so 65537 would find event 1. Comparing the codes
    // refuses such numbers.
    Require(event.code == eventCode && IsActive(event, context.now), ResponseCode::DATE_MISMATCH);
    CalendarProgress progress = GetEventProgress(context, event);
    Require(!HasCollectedToday(context, progress) && progress.count < event.days, ResponseCode::REWARD_RECEIVED);
    // This raises the count, so below it is the number of the day whose rewards are given,
    // starting at 1.
    MarkTodayCollected(context, progress);
    Rewards rewards;
    for (auto& row : context.content.Rows(eventDaySheet))
        if (row.eventCode == eventCode && row.days == progress.count)
            GiveDayRewards(context, rewards, fmt::format("attendanceEventReward_{}_{}", eventCode, progress.count),
                           row);
    context.Put(eventProgress, eventCode, progress);
    return rewards;
}

// Sends the state of the returning player's calendar to the game, or removes the calendar if its last reward was
// collected on an earlier day. Missed days aren't lost, because the calendar only advances when a reward is collected.
void PushComebackStatus(RequestContext& context) {
    const auto progress = context.Get(comebackProgress);
    if (!progress) return;
    const bool isCollected = HasCollectedToday(context, *progress);
    if (!isCollected && progress->count >= std::ssize(context.content.Rows(comebackDaySheet)))
        return context.Remove(comebackProgress, 0);
    // With two rewards collected, this sends 3 and 2 before today's reward is collected, and 3 and
    // 3 after it: first the day the player is on, then the number of collected rewards.
    context.Push("comebackAttendanceAvailable",
                 ComebackAttendanceInfo{int16_t(progress->count + !isCollected), int16_t(progress->count),
                                        ComebackPurchases(context)});
}

Rewards CollectComebackReward(RequestContext& context) {
    auto progress = context.Get(comebackProgress);
    Require(progress && !HasCollectedToday(context, *progress), ResponseCode::ATTENDANCE_HAD_REWARD);
    // The row is looked up with the count before it is raised, so the first reward has code 0. In
    // event calendars, days start at 1.
    const auto& dayRow = context.RequireRow(comebackDaySheet, int16_t(progress->count));
    MarkTodayCollected(context, *progress);
    Rewards rewards;
    GiveIconReward(context, rewards, "", dayRow.icon, dayRow.quantity);
    // PushComebackStatus reads the record through the context again, so the new count must be
    // saved first.
    context.Put(comebackProgress, 0, *progress);
    PushComebackStatus(context);
    return rewards;
}

// The demo account has missed at most two days this month, and is on the third day of the calendar for returning
// players.
void SetUpDemoAttendance(RequestContext& context) {
    const int64_t today = DayOf(context.now);
    MonthProgress month{.day = today};
    for (int day = 1; day < ToDate(today).Day(); ++day)
        if (day != 2 && day != ToDate(today).Day() - 7) month.collectedDays |= 1 << day;
    context.SaveEventRecord(monthProgress, 0, month);
    context.Put(comebackProgress, 0, CalendarProgress{.count = 2, .lastRewardDay = today - 1});
    for (auto& event : context.content.Rows(attendanceEventSheet))
        context.Put(
            eventProgress, event.code,
            CalendarProgress{.count = 3, .lastRewardDay = today - 1, .earlierRewardDays = {today - 3, today - 2}});
}

}

void UpdateComebackCalendar(RequestContext& context) {
    int64_t lastLoginTime = context.player.lastLogin;
    int64_t loginTimeBeforeReset = context.Get(loginBeforeClockReset).value_or(0);
    // A last login in the future means that the clock was set back. Suppose the player logs in on
    // day 100, on day 60 after a reset, and on day 101 once the clock is right again. `lastLogin`
    // is then 60, which looks like an absence of 41 days, but the saved 100 shows that it was only
    // one.
    if (lastLoginTime > context.now) context.Put(loginBeforeClockReset, 0, loginTimeBeforeReset = lastLoginTime);
    if (loginTimeBeforeReset <= context.now) lastLoginTime = std::max(lastLoginTime, loginTimeBeforeReset);
    // Without the check for 0, a player with no recorded login would seem to have been away since
    // 1970.
    if (lastLoginTime && context.now - lastLoginTime >= absenceForComeback) {
        // Only the count restarts. The collected days are kept if the record still exists, so a
        // day can't be collected again in the new round.
        CalendarProgress progress = context.Get(comebackProgress).value_or(CalendarProgress());
        progress.count = 0;
        context.Put(comebackProgress, 0, progress);
        ResetComebackPurchases(context);
        EnableLobbyNotices(context);
    }
    PushComebackStatus(context);
}

bool IsComebackActive(RequestContext& context) { return context.Get(comebackProgress).has_value(); }

void AddAttendanceRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoAttendance);
    rules.AddHandler(AttendanceCommand::getAttendanceInfo, [](RequestContext& context) {
        PushComebackStatus(context);
        return GetMonthlyAttendance(context);
    });
    rules.AddHandler(AttendanceCommand::checkAttendance, CollectDailyReward);
    rules.AddHandler(AttendanceCommand::getEventAttendanceList, ListEventCalendars);
    rules.AddHandler(AttendanceCommand::checkEventAttendance, CollectEventReward);
    rules.AddHandler(AttendanceCommand::comebackAttendanceTakeReward, CollectComebackReward);
}

}
