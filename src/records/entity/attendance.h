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
    static void Fields(auto& field) {
        using T = AttendanceInfo;
        field("day1", &T::day1), field("day2", &T::day2), field("day3", &T::day3), field("day4", &T::day4);
        field("day5", &T::day5), field("day6", &T::day6), field("day7", &T::day7), field("day8", &T::day8);
        field("day9", &T::day9), field("day10", &T::day10), field("day11", &T::day11), field("day12", &T::day12);
        field("day13", &T::day13), field("day14", &T::day14), field("day15", &T::day15), field("day16", &T::day16);
        field("day17", &T::day17), field("day18", &T::day18), field("day19", &T::day19), field("day20", &T::day20);
        field("day21", &T::day21), field("day22", &T::day22), field("day23", &T::day23), field("day24", &T::day24);
        field("day25", &T::day25), field("day26", &T::day26), field("day27", &T::day27), field("day28", &T::day28);
        field("day29", &T::day29), field("day30", &T::day30), field("day31", &T::day31);
        field("consecutiveCount", &T::consecutiveCount), field("replenishmentCount", &T::replenishmentCount);
    }
};

struct EventAttendanceList {
    int16_t attendanceCode = 0, attendanceCount = 0;
    bool provided = false;
    static void Fields(auto& field) {
        using T = EventAttendanceList;
        field("attendanceCode", &T::attendanceCode), field("attendanceCount", &T::attendanceCount);
        field("provided", &T::provided);
    }
};

struct ComebackUserStoreBuyCount {
    int16_t code = 0;
    int64_t buyCount = 0;
    static void Fields(auto& field) {
        using T = ComebackUserStoreBuyCount;
        field("storeCode", &T::code), field("count", &T::buyCount);
    }
};

// The attendance rewards and purchases of a returning player.
struct ComebackAttendanceInfo {
    int16_t comebackDay = 0, rewardedDay = 0;
    std::vector<ComebackUserStoreBuyCount> buyCount;
    static void Fields(auto& field) {
        using T = ComebackAttendanceInfo;
        field("todayAttendance", &T::comebackDay), field("rewardCount", &T::rewardedDay), field("store", &T::buyCount);
    }
};

struct ComebackStatus {
    int16_t comebackAttendanceID = 0;
    bool isTakeReward1 = false, isTakeReward2 = false, isTakeReward3 = false, isTakeReward4 = false;
    bool isTakeReward5 = false, isTakeReward6 = false, isTakeReward7 = false;
    UnixMs endAt = 0;
    static void Fields(auto& field) {
        using T = ComebackStatus;
        field("comebackAttendanceID", &T::comebackAttendanceID), field("isTakeReward1", &T::isTakeReward1);
        field("isTakeReward2", &T::isTakeReward2), field("isTakeReward3", &T::isTakeReward3);
        field("isTakeReward4", &T::isTakeReward4), field("isTakeReward5", &T::isTakeReward5);
        field("isTakeReward6", &T::isTakeReward6), field("isTakeReward7", &T::isTakeReward7), field("endAt", &T::endAt);
    }
};

}
