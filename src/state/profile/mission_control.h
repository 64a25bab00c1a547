#pragma once
#include "records/enums.h"
#include "state/profile/achievement_control.h"

namespace velmorine {

// Tells the player's missions what has happened, once the server has agreed to it. They count along with the server.
class MissionControl {
public:
    static void Record();  // a play that was cleared, from GameControl's results
    static void CardBenefitUnlock(int16_t card);
    static void CardUpgrade(CardGrade grade);  // the new one
    static void CardLevelup(int levels, const std::vector<int32_t>& result);
    static void GetCard(int count);
    static void BuyCardPack();
    static void UseRhythmPoint(int amount);
    static void UseHeadphone(int count);
    static void ConnectSNS();
    static void UserLevelup(int levels);
    static void ScheduleComplete(int count);
    static void AttendanceConsecutive();
    static void SNSSharing();

    // Who counts, in this order: each asks for every mission of a type that is under way by how much it advances.
    static std::vector<std::function<void(MissionType type, const MissionAmount& amount)>> mirrors;
};

}
