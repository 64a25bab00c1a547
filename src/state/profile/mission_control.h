#pragma once
#include "records/enums.h"
#include "state/profile/achievement_control.h"

namespace velmorine {

// After the server has accepted an action, updates the progress of daily missions, rank missions and achievements on
// this device. The server uses the same rules (records/growth/mission_rules.h).
class MissionControl {
public:
    static void Record();  // call this when a song has been completed; uses the results in GameControl
    static void CardBenefitUnlock(int16_t cardCode);
    static void CardUpgrade(CardGrade grade);  // `grade`: the card's new grade
    static void CardLevelup(int levels, const std::vector<int32_t>& results);
    static void GetCard(int count);
    static void BuyCardPack();
    static void UseRhythmPoint(int amount);
    static void UseHeadphone(int count);
    static void ConnectSNS();
    static void UserLevelup(int levels);
    static void ScheduleComplete(int count);
    static void AttendanceConsecutive();
    static void SNSSharing();

    // These functions update the progress of different kinds of missions, such as achievements. They call `getIncrease`
    // to find out how much the action adds to a mission.
    static std::vector<std::function<void(MissionType type, const MissionIncreaseFunction& getIncrease)>>
        progressUpdaters;
};

}
