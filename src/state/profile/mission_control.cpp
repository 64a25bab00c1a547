/*
 * Turns player actions into triggers, each made of a mission type and a way to work out the
 * increase. AdvanceMissions offers every trigger to every function in progressUpdaters, and these
 * pick the missions of that type. CardBenefitUnlock is the one exception: it goes straight to the
 * achievements, because it also passes on their current progress.
 */
#include "state/profile/mission_control.h"

#include "play/loading/game_control.h"
#include "state/cards/card_book_control.h"
#include "state/profile/achievement_control.h"
#include "state/profile/advancement_control.h"
#include "state/profile/schedule_control.h"

namespace velmorine {

using namespace missions;

static void AdvanceMissions(const MissionTriggers& triggers) {
    // The empty second argument means that getIncrease learns nothing about the mission's current
    // value or goal here. A trigger that needs them has to take the route of CardBenefitUnlock.
    for (auto& updateProgress : MissionControl::progressUpdaters)
        for (auto& [type, getIncrease] : triggers)
            updateProgress(type, [&](const Mission& mission) { return getIncrease(mission.Conditions, {}); });
}

// The vector is filled during static initialization. The initializer of a global in another source
// file mustn't rely on it, as the order between files isn't fixed.
decltype(MissionControl::progressUpdaters) MissionControl::progressUpdaters = {
    &ScheduleControl::GetMission, &AdvancementControl::GetMission, &AchievementControl::GetMission};

void MissionControl::Record() {
    const auto* results = GameControl::ResultsInstance();
    if (!results) return;
    AdvanceMissions(MakeSongTriggers(
        {.albumCode = GameControl::SelectedAlbumCode,
         .songCode = GameControl::SelectedMusicCode,
         .difficulty = GameControl::SelectedDifficult,
         .stars = results->StarCount,
         .score = results->TotalScore,
         .judgementCounts = {results->SPerfectCount, results->PerfectCount, results->GoodCount, results->MissCount},
         .specialNoteCounts = results->SpecialNoteCount}));
}

void MissionControl::CardBenefitUnlock(int16_t cardCode) {
    const CardDesign* design = CardDataWrapper::GetData(cardCode);
    // The level comes from what CardBookControl holds at this moment, so a new level must be
    // stored there before this method is called.
    const Friendship* friendship = design ? CardBookControl::GetFriendship(design->data.artist) : nullptr;
    if (!friendship) return;
    // Only the first trigger is used, and front() requires that there is at least one.
    const MissionTrigger trigger = MakeFriendshipTriggers(friendship->artistID, friendship->level).front();
    AchievementControl::GetMission2(trigger.type, [&](const AchievementControl::Progress& achievement) {
        return trigger.getIncrease(achievement.mission.Conditions, {achievement.Value, achievement.ValueMax});
    });
}

void MissionControl::CardUpgrade(CardGrade grade) { AdvanceMissions(MakeUpgradeTriggers(grade)); }
void MissionControl::CardLevelup(int levels, const std::vector<int32_t>& results) {
    AdvanceMissions(MakeLevelupTriggers(levels, results));
}
// The methods from here on build their single trigger in place. Those without a parameter pass 1,
// so they must be called once for each action.
void MissionControl::GetCard(int count) { AdvanceMissions({{MissionType::CARD_TAKE, count}}); }
void MissionControl::BuyCardPack() { AdvanceMissions({{MissionType::CARDPACK_BUY, 1}}); }
void MissionControl::UseRhythmPoint(int amount) { AdvanceMissions({{MissionType::RYTHEMPOINT_SPEND, amount}}); }
void MissionControl::UseHeadphone(int count) { AdvanceMissions({{MissionType::HEADPHONE_SPEND, count}}); }
void MissionControl::ConnectSNS() { AdvanceMissions({{MissionType::SNS_CONNECT, 1}}); }
void MissionControl::UserLevelup(int levels) { AdvanceMissions({{MissionType::USER_LEVEL_UP, levels}}); }
void MissionControl::ScheduleComplete(int count) { AdvanceMissions({{MissionType::SCHEDULE_COMPLETE, count}}); }
void MissionControl::AttendanceConsecutive() { AdvanceMissions({{MissionType::ATTENDANCE_CONSECUTIVE, 1}}); }
void MissionControl::SNSSharing() { AdvanceMissions({{MissionType::SHARED, 1}}); }

}
