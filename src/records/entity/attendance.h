/*
 * Holds a player's attendance progress: the monthly calendar, event calendars, and the calendar
 * and purchases of returning players. The structs use the same VisitFields() scheme as the asset
 * rows but have no common base, so each lists all its fields itself. ComebackAttendanceInfo
 * contains a vector of structs, so its visitor must also handle the VisitFields() of the elements.
 */
#pragma once
#include "records/asset/row.h"

#include <array>
#include <vector>

namespace velmorine {

// The attendance rewards that the player has collected this month.
struct AttendanceInfo {
    // There are flags for the longest month; in a 30-day month, day31 has no matching date. A flag
    // that is never filled in reads as not collected.
    bool day1 = false, day2 = false, day3 = false, day4 = false, day5 = false, day6 = false, day7 = false;
    bool day8 = false, day9 = false, day10 = false, day11 = false, day12 = false, day13 = false;
    bool day14 = false, day15 = false, day16 = false, day17 = false, day18 = false, day19 = false;
    bool day20 = false, day21 = false, day22 = false, day23 = false, day24 = false, day25 = false;
    bool day26 = false, day27 = false, day28 = false, day29 = false, day30 = false, day31 = false;
    int16_t consecutiveCount = 0, replenishmentCount = 0;

    // Returns a copy, so changing the array leaves the flags as they are. Valid indexes are 0 to
    // 30, so a day number of 31 is out of range as an index.
    std::array<bool, 31> GetTakeRewardArray() const;
    static void VisitFields(auto& visit) {
        using Self = AttendanceInfo;
        // Names and members are paired by hand because the members cannot be looped over. All have
        // the same type, so a swapped pair would still compile and mark the wrong day.
        visit("day1", &Self::day1), visit("day2", &Self::day2), visit("day3", &Self::day3), visit("day4", &Self::day4);
        visit("day5", &Self::day5), visit("day6", &Self::day6), visit("day7", &Self::day7), visit("day8", &Self::day8);
        visit("day9", &Self::day9), visit("day10", &Self::day10), visit("day11", &Self::day11);
        visit("day12", &Self::day12), visit("day13", &Self::day13), visit("day14", &Self::day14);
        visit("day15", &Self::day15), visit("day16", &Self::day16), visit("day17", &Self::day17);
        visit("day18", &Self::day18), visit("day19", &Self::day19), visit("day20", &Self::day20);
        visit("day21", &Self::day21), visit("day22", &Self::day22), visit("day23", &Self::day23);
        visit("day24", &Self::day24), visit("day25", &Self::day25), visit("day26", &Self::day26);
        visit("day27", &Self::day27), visit("day28", &Self::day28), visit("day29", &Self::day29);
        visit("day30", &Self::day30), visit("day31", &Self::day31), visit("consecutiveCount", &Self::consecutiveCount);
        visit("replenishmentCount", &Self::replenishmentCount);
    }
};

struct EventAttendanceList {
    int16_t attendanceCode = 0, attendanceCount = 0;
    bool provided = false;
    static void VisitFields(auto& visit) {
        using Self = EventAttendanceList;
        visit("attendanceCode", &Self::attendanceCode), visit("attendanceCount", &Self::attendanceCount);
        visit("provided", &Self::provided);
    }
};

struct ComebackUserStoreBuyCount {
    int16_t code = 0;
    int64_t buyCount = 0;
    static void VisitFields(auto& visit) {
        using Self = ComebackUserStoreBuyCount;
        // "count" is this number, while the member called `buyCount` in ComebackAttendanceInfo is
        // the whole vector, under the name "store".
        visit("storeCode", &Self::code), visit("count", &Self::buyCount);
    }
};

// For players who return after a long break: their progress in a special attendance calendar, and their purchases of
// special offers.
struct ComebackAttendanceInfo {
    int16_t comebackDay = 0, rewardedDay = 0;
    std::vector<ComebackUserStoreBuyCount> buyCount;
    static void VisitFields(auto& visit) {
        using Self = ComebackAttendanceInfo;
        // None of the three JSON names matches its member, so searching the data for a member name
        // finds nothing.
        visit("todayAttendance", &Self::comebackDay), visit("rewardCount", &Self::rewardedDay);
        visit("store", &Self::buyCount);
    }
};

struct ComebackStatus {
    int16_t comebackAttendanceID = 0;
    // Separate flags can record gaps, such as rewards 1 and 3 taken but not 2, which a single
    // counter could not.
    bool isTakeReward1 = false, isTakeReward2 = false, isTakeReward3 = false, isTakeReward4 = false;
    bool isTakeReward5 = false, isTakeReward6 = false, isTakeReward7 = false;
    // Not optional, unlike the times in ITiming: if unset, it is 0, the start of 1970, and
    // compares as long past rather than open-ended.
    UnixMs endAt = 0;
    static void VisitFields(auto& visit) {
        using Self = ComebackStatus;
        visit("comebackAttendanceID", &Self::comebackAttendanceID), visit("isTakeReward1", &Self::isTakeReward1);
        visit("isTakeReward2", &Self::isTakeReward2), visit("isTakeReward3", &Self::isTakeReward3);
        visit("isTakeReward4", &Self::isTakeReward4), visit("isTakeReward5", &Self::isTakeReward5);
        visit("isTakeReward6", &Self::isTakeReward6), visit("isTakeReward7", &Self::isTakeReward7);
        visit("endAt", &Self::endAt);
    }
};

}
