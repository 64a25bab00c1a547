#include "state/profile/mission_control.h"

#include "play/loading/game_control.h"
#include "state/cards/card_book_control.h"
#include "state/profile/achievement_control.h"
#include "state/profile/advancement_control.h"
#include "state/profile/schedule_control.h"

namespace velmorine {

using namespace missions;

static void Count(const Happenings& happenings) {
    for (auto& mirror : MissionControl::mirrors)
        for (auto& [type, amount] : happenings)
            mirror(type, [&](const Mission& mission) { return amount(mission.Conditions, {}); });
}

decltype(MissionControl::mirrors) MissionControl::mirrors = {
    &ScheduleControl::GetMission, &AdvancementControl::GetMission, &AchievementControl::GetMission};

void MissionControl::Record() {
    const auto* last = GameControl::ResultsInstance();
    if (!last) return;
    Count(OfPlay({.album = GameControl::SelectedAlbumCode,
                  .music = GameControl::SelectedMusicCode,
                  .difficulty = GameControl::SelectedDifficult,
                  .stars = last->StarCount,
                  .score = last->TotalScore,
                  .judgements = {last->SPerfectCount, last->PerfectCount, last->GoodCount, last->MissCount},
                  .specialNotes = last->SpecialNoteCount}));
}

void MissionControl::CardBenefitUnlock(int16_t card) {
    const CardDesign* design = CardDataWrapper::GetData(card);
    const Friendship* friendship = design ? CardBookControl::GetFriendship(design->data.artist) : nullptr;
    if (!friendship) return;
    const Happening risen = OfFriendship(friendship->artistID, friendship->level).front();
    AchievementControl::GetMission2(risen.type, [&](const AchievementControl::Progress& one) {
        return risen.amount(one.mission.Conditions, {one.Value, one.ValueMax});
    });
}

void MissionControl::CardUpgrade(CardGrade grade) { Count(OfUpgrade(grade)); }
void MissionControl::CardLevelup(int levels, const std::vector<int32_t>& result) { Count(OfLevelup(levels, result)); }
void MissionControl::GetCard(int count) { Count({{MissionType::CARD_TAKE, count}}); }
void MissionControl::BuyCardPack() { Count({{MissionType::CARDPACK_BUY, 1}}); }
void MissionControl::UseRhythmPoint(int amount) { Count({{MissionType::RYTHEMPOINT_SPEND, amount}}); }
void MissionControl::UseHeadphone(int count) { Count({{MissionType::HEADPHONE_SPEND, count}}); }
void MissionControl::ConnectSNS() { Count({{MissionType::SNS_CONNECT, 1}}); }
void MissionControl::UserLevelup(int levels) { Count({{MissionType::USER_LEVEL_UP, levels}}); }
void MissionControl::ScheduleComplete(int count) { Count({{MissionType::SCHEDULE_COMPLETE, count}}); }
void MissionControl::AttendanceConsecutive() { Count({{MissionType::ATTENDANCE_CONSECUTIVE, 1}}); }
void MissionControl::SNSSharing() { Count({{MissionType::SHARED, 1}}); }

}
