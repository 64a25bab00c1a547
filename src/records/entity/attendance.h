#pragma once
#include "records/asset/row.h"

#include <array>
#include <vector>

namespace velmorine {

// Which attendance rewards of the current month have been collected.
struct AttendanceInfo {
    bool day1 = false, day2 = false, day3 = false, day4 = false, day5 = false, day6 = false, day7 = false;
    bool day8 = false, day9 = false, day10 = false, day11 = false, day12 = false, day13 = false;
    bool day14 = false, day15 = false, day16 = false, day17 = false, day18 = false, day19 = false;
    bool day20 = false, day21 = false, day22 = false, day23 = false, day24 = false, day25 = false;
    bool day26 = false, day27 = false, day28 = false, day29 = false, day30 = false, day31 = false;
    int16_t consecutiveCount = 0, replenishmentCount = 0;

    std::array<bool, 31> GetTakeRewardArray() const;
    static void Fields(auto& f) {
        using T = AttendanceInfo;
        f("day1", &T::day1), f("day2", &T::day2), f("day3", &T::day3), f("day4", &T::day4), f("day5", &T::day5);
        f("day6", &T::day6), f("day7", &T::day7), f("day8", &T::day8), f("day9", &T::day9), f("day10", &T::day10);
        f("day11", &T::day11), f("day12", &T::day12), f("day13", &T::day13), f("day14", &T::day14);
        f("day15", &T::day15), f("day16", &T::day16), f("day17", &T::day17), f("day18", &T::day18);
        f("day19", &T::day19), f("day20", &T::day20), f("day21", &T::day21), f("day22", &T::day22);
        f("day23", &T::day23), f("day24", &T::day24), f("day25", &T::day25), f("day26", &T::day26);
        f("day27", &T::day27), f("day28", &T::day28), f("day29", &T::day29), f("day30", &T::day30);
        f("day31", &T::day31), f("consecutiveCount", &T::consecutiveCount);
        f("replenishmentCount", &T::replenishmentCount);
    }
};

struct EventAttendanceList {
    int16_t attendanceCode = 0, attendanceCount = 0;
    bool provided = false;
    static void Fields(auto& f) {
        using T = EventAttendanceList;
        f("attendanceCode", &T::attendanceCode), f("attendanceCount", &T::attendanceCount);
        f("provided", &T::provided);
    }
};

struct ComebackUserStoreBuyCount {
    int16_t code = 0;
    int64_t buyCount = 0;
    static void Fields(auto& f) {
        using T = ComebackUserStoreBuyCount;
        f("storeCode", &T::code), f("count", &T::buyCount);
    }
};

// The attendance rewards and purchases of a returning player.
struct ComebackAttendanceInfo {
    int16_t comebackDay = 0, rewardedDay = 0;
    std::vector<ComebackUserStoreBuyCount> buyCount;
    static void Fields(auto& f) {
        using T = ComebackAttendanceInfo;
        f("todayAttendance", &T::comebackDay), f("rewardCount", &T::rewardedDay), f("store", &T::buyCount);
    }
};

struct ComebackStatus {
    int16_t comebackAttendanceID = 0;
    bool isTakeReward1 = false, isTakeReward2 = false, isTakeReward3 = false, isTakeReward4 = false;
    bool isTakeReward5 = false, isTakeReward6 = false, isTakeReward7 = false;
    UnixMs endAt = 0;
    static void Fields(auto& f) {
        using T = ComebackStatus;
        f("comebackAttendanceID", &T::comebackAttendanceID), f("isTakeReward1", &T::isTakeReward1);
        f("isTakeReward2", &T::isTakeReward2), f("isTakeReward3", &T::isTakeReward3);
        f("isTakeReward4", &T::isTakeReward4), f("isTakeReward5", &T::isTakeReward5);
        f("isTakeReward6", &T::isTakeReward6), f("isTakeReward7", &T::isTakeReward7), f("endAt", &T::endAt);
    }
};

}
