#pragma once
#include "records/enums.h"
#include "state/profile/achievement_control.h"

namespace velmorine {

// Updates the player's mission progress on the device after the server has accepted an action. The server uses the same
// rules (records/growth/mission_rules.h).
class MissionControl {
public:
    static void Record();  // call this after completing a song; uses GameControl's results
    static void CardBenefitUnlock(int16_t cardCode);
    static void CardUpgrade(CardGrade grade);  // `grade`: the card's grade after the upgrade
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

    // Callbacks that update mission progress, called in order. They call `getIncrease` for each mission of this type
    // that is in progress.
    static std::vector<std::function<void(MissionType type, const MissionIncreaseFunction& getIncrease)>>
        progressUpdaters;
};

}
