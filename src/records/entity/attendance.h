#pragma once
#include "records/asset/row.h"

#include <array>
#include <vector>

namespace velmorine {

// The attendance rewards that the player has collected this month.
struct AttendanceInfo {
    bool day1 = false, day2 = false, day3 = false, day4 = false, day5 = false, day6 = false, day7 = false;
    bool day8 = false, day9 = false, day10 = false, day11 = false, day12 = false, day13 = false;
    bool day14 = false, day15 = false, day16 = false, day17 = false, day18 = false, day19 = false;
    bool day20 = false, day21 = false, day22 = false, day23 = false, day24 = false, day25 = false;
    bool day26 = false, day27 = false, day28 = false, day29 = false, day30 = false, day31 = false;
    int16_t consecutiveCount = 0, replenishmentCount = 0;

    std::array<bool, 31> GetTakeRewardArray() const;
    static void VisitFields(auto& visit) {
        using T = AttendanceInfo;
        visit("day1", &T::day1), visit("day2", &T::day2), visit("day3", &T::day3), visit("day4", &T::day4);
        visit("day5", &T::day5), visit("day6", &T::day6), visit("day7", &T::day7), visit("day8", &T::day8);
        visit("day9", &T::day9), visit("day10", &T::day10), visit("day11", &T::day11), visit("day12", &T::day12);
        visit("day13", &T::day13), visit("day14", &T::day14), visit("day15", &T::day15), visit("day16", &T::day16);
        visit("day17", &T::day17), visit("day18", &T::day18), visit("day19", &T::day19), visit("day20", &T::day20);
        visit("day21", &T::day21), visit("day22", &T::day22), visit("day23", &T::day23), visit("day24", &T::day24);
        visit("day25", &T::day25), visit("day26", &T::day26), visit("day27", &T::day27), visit("day28", &T::day28);
        visit("day29", &T::day29), visit("day30", &T::day30), visit("day31", &T::day31);
        visit("consecutiveCount", &T::consecutiveCount), visit("replenishmentCount", &T::replenishmentCount);
    }
};

struct EventAttendanceList {
    int16_t attendanceCode = 0, attendanceCount = 0;
    bool provided = false;
    static void VisitFields(auto& visit) {
        using T = EventAttendanceList;
        visit("attendanceCode", &T::attendanceCode), visit("attendanceCount", &T::attendanceCount);
        visit("provided", &T::provided);
    }
};

struct ComebackUserStoreBuyCount {
    int16_t code = 0;
    int64_t buyCount = 0;
    static void VisitFields(auto& visit) {
        using T = ComebackUserStoreBuyCount;
        visit("storeCode", &T::code), visit("count", &T::buyCount);
    }
};

// A returning player's progress in their own attendance calendar, and their purchases of offers for returning players.
struct ComebackAttendanceInfo {
    int16_t comebackDay = 0, rewardedDay = 0;
    std::vector<ComebackUserStoreBuyCount> buyCount;
    static void VisitFields(auto& visit) {
        using T = ComebackAttendanceInfo;
        visit("todayAttendance", &T::comebackDay), visit("rewardCount", &T::rewardedDay), visit("store", &T::buyCount);
    }
};

struct ComebackStatus {
    int16_t comebackAttendanceID = 0;
    bool isTakeReward1 = false, isTakeReward2 = false, isTakeReward3 = false, isTakeReward4 = false;
    bool isTakeReward5 = false, isTakeReward6 = false, isTakeReward7 = false;
    UnixMs endAt = 0;
    static void VisitFields(auto& visit) {
        using T = ComebackStatus;
        visit("comebackAttendanceID", &T::comebackAttendanceID), visit("isTakeReward1", &T::isTakeReward1);
        visit("isTakeReward2", &T::isTakeReward2), visit("isTakeReward3", &T::isTakeReward3);
        visit("isTakeReward4", &T::isTakeReward4), visit("isTakeReward5", &T::isTakeReward5);
        visit("isTakeReward6", &T::isTakeReward6), visit("isTakeReward7", &T::isTakeReward7), visit("endAt", &T::endAt);
    }
};

}
