#include "state/profile/mission_control.h"

#include "play/loading/game_control.h"
#include "state/cards/card_book_control.h"
#include "state/profile/achievement_control.h"
#include "state/profile/advancement_control.h"
#include "state/profile/schedule_control.h"

namespace velmorine {
namespace {

void Count(const std::vector<std::pair<MissionType, MissionControl::Amount>>& all) {
    for (auto& mirror : MissionControl::mirrors)
        for (auto& [type, amount] : all) mirror(type, amount);
}
void Count(MissionType type, int amount) {
    Count({{type, [=](const Mission&) { return amount; }}});
}

using Play = GameControl::Results;

// All conditions hold for the play. `own` is the one that only some types know; others that are unknown never hold.
bool Holds(const Mission& mission, const Play& play, std::string_view own = "") {
    return std::ranges::all_of(mission.Conditions, [&](auto& condition) {
        auto& [key, value] = condition;
        if (key == "album") return GameControl::SelectedAlbumCode == value;
        if (key == "music") return GameControl::SelectedMusicCode == int16_t(value);
        if (key == "level") return int(Difficult(GameControl::SelectedDifficult)) == value;
        if (key != own) return false;
        return key == "star" ? play.StarCount - 1 >= value : play.TotalScore >= value;
    });
}

int SpecialNotes(const Mission& mission, const Play& play) {
    const auto artist = mission.Conditions.find("artist");
    int hits = 0;
    for (int kind = 0; kind < std::ssize(play.SpecialNoteCount); ++kind)
        if (!mission.IsCondition() || (artist != mission.Conditions.end() && artist->second == kind))
            hits += play.SpecialNoteCount[kind];
    return hits;
}

int Judgements(const Mission& mission, const Play& play) {
    const int counts[] = {play.SPerfectCount, play.PerfectCount, play.GoodCount, play.MissCount};  // the best first
    const auto which = mission.Conditions.find("judgment");
    const bool isAny = which != mission.Conditions.end() && which->second >= 0 && which->second < std::ssize(counts);
    return isAny ? counts[which->second] : 0;
}

}

decltype(MissionControl::mirrors) MissionControl::mirrors = {
    &ScheduleControl::GetMission, &AdvancementControl::GetMission, &AchievementControl::GetMission};

void MissionControl::Record() {
    const Play* last = GameControl::ResultsInstance();
    if (!last) return;
    using enum MissionType;
    Count({{MUSIC_CLEAR, [&play = *last](auto& mission) { return Holds(mission, play, "star"); }},
           {KLQ_NOTE_TAKE, [&play = *last](auto& mission) { return SpecialNotes(mission, play); }},
           {JUDGMENT, [&play = *last](auto& mission) { return Judgements(mission, play); }},
           {TOTAL_SCORE, [&play = *last](auto& mission) { return Holds(mission, play) ? play.TotalScore : 0; }},
           {SCORE_ACHIEVE, [&play = *last](auto& mission) { return Holds(mission, play, "score"); }}});
}

void MissionControl::CardBenefitUnlock(int16_t card) {
    const CardDesign* design = CardDataWrapper::GetData(card);
    const Friendship* friendship = design ? CardBookControl::GetFriendship(design->data.artist) : nullptr;
    AchievementControl::GetMission2(MissionType::FRIENDSHIP_LEVELUP, [=](const AchievementControl::Progress& one) {
        return AmountOfFriendship(one, friendship);
    });
}

int MissionControl::AmountOfFriendship(const AchievementControl::Progress& one, const Friendship* friendship) {
    if (!one.mission.IsCondition()) return 1;
    const auto artist = one.mission.Conditions.find("artist");
    if (!friendship || artist == one.mission.Conditions.end() || artist->second != friendship->artistID) return 0;
    const int64_t risen = friendship->level - one.Value;
    return int(risen <= one.ValueMax ? risen : one.ValueMax - one.Value);
}

void MissionControl::CardUpgrade(CardGrade grade) {
    Count({{MissionType::CARD_UPGRADE, [=](const Mission& mission) {
                const auto wanted = mission.Conditions.find("upgrade");
                return !mission.IsCondition() || (wanted != mission.Conditions.end() && wanted->second == int(grade));
            }}});
}

void MissionControl::CardLevelup(int levels, const std::vector<int32_t>& result) {
    const auto chances = [&](const Mission& mission) {
        const auto least = mission.Conditions.find("levelupchance");
        if (least == mission.Conditions.end()) return 0;
        return int(std::ranges::count_if(result, [&](int each) { return each >= least->second; }));
    };
    using enum MissionType;
    Count({{CARD_LEVELUP, [=](auto&) { return levels; }},
           {CARD_INTENSIFY_CHANCE, chances},
           {CARD_INTENSIFY_COUNT, [&](auto&) { return int(result.size()); }}});
}

void MissionControl::GetCard(int count) { Count(MissionType::CARD_TAKE, count); }
void MissionControl::BuyCardPack() { Count(MissionType::CARDPACK_BUY, 1); }
void MissionControl::UseRhythmPoint(int amount) { Count(MissionType::RYTHEMPOINT_SPEND, amount); }
void MissionControl::UseHeadphone(int count) { Count(MissionType::HEADPHONE_SPEND, count); }
void MissionControl::ConnectSNS() { Count(MissionType::SNS_CONNECT, 1); }
void MissionControl::UserLevelup(int levels) { Count(MissionType::USER_LEVEL_UP, levels); }
void MissionControl::ScheduleComplete(int count) { Count(MissionType::SCHEDULE_COMPLETE, count); }
void MissionControl::AttendanceConsecutive() { Count(MissionType::ATTENDANCE_CONSECUTIVE, 1); }
void MissionControl::SNSSharing() { Count(MissionType::SHARED, 1); }

}
