/*
 * Overwrites the game's built-in tunables with values from the configuration table. A static list
 * pairs each configuration key with the address of the variable it controls, and
 * ConfigureTunables() walks through that list once per call. The variables themselves hold the
 * defaults, so there is no second set of default values to maintain here. Code that uses a tunable
 * reads the plain variable and never looks up a key, which means that a changed table has no
 * effect until ConfigureTunables() runs again.
 */
#include "masterdata/configuration.h"

#include "basic/config_control.h"
#include "basic/tunables/game.h"
#include "basic/tunables/inventory.h"
#include "basic/tunables/league_weekly.h"
#include "basic/tunables/login.h"
#include "basic/tunables/message.h"
#include "basic/tunables/my_room.h"
#include "basic/tunables/network.h"
#include "basic/tunables/schedule.h"
#include "basic/tunables/system.h"
#include "basic/tunables/tutorial_help.h"
#include "basic/tunables/user.h"
#include "basic/tunables/view.h"

#include <variant>

namespace velmorine {
namespace {

using enum GameConfig;

// To make another variable configurable, add a row here; the loop below needs no change. The order
// of the rows doesn't matter as long as each variable appears once. If two rows pointed to the
// same variable, the later one would win whenever its key is in the table, and otherwise the value
// from the earlier one would stay. The array is const, but the variables that it points to are
// not.
const struct {
    // Identifies the entry in the configuration table. It is separate from the variable's name,
    // and the two often differ: TIMER_RESTART sets RestartDelay, and LIFE_GAUGE sets LifeGaugeMax.
    // Search for both names when you trace a value.
    GameConfig key;
    // The variant remembers the type of each variable, so that one list can hold them all without
    // casts. The compiler picks the alternative from the address: the address of a float selects
    // float*, for example. A variable of a type that isn't listed, such as a string or an unsigned
    // integer, doesn't compile until its pointer type is added here. The variables must be static,
    // because the address of a non-static member would be a pointer to member, which doesn't fit
    // either.
    std::variant<int*, int64_t*, float*, double*, bool*> pointer;
} tunables[] = {
    {TIMER_TIME_SYNC, &NetworkTunables::TimeSyncCheckRange},
    {TIMER_RESTART, &SystemTunables::RestartDelay},
    {NICKNAME_MINIMUM_LENGTH, &LoginTunables::NicknameMinLength},
    {NICKNAME_MAXIMUM_LENGTH, &LoginTunables::NicknameMaxLength},
    {PASSWORD_MINIMUM_LENGTH, &LoginTunables::PasswordMinLength},
    {PASSWORD_MAXIMUM_LENGTH, &LoginTunables::PasswordMaxLength},
    {TRANSFER_MINIMUM_PASSWORD_LENGTH, &LoginTunables::TransferPasswordMinLength},
    {TRANSFER_MAXIMUM_PASSWORD_LENGTH, &LoginTunables::TransferPasswordMaxLength},
    {SEQUENTIAL_LOGIN_POPUP_SKIP_TIME, &LoginTunables::SequentialLoginPopupSkipTime},
    {SEQUENTIAL_LOGIN_MAX_WAIT_TIME, &LoginTunables::SequentialLoginMaxWaitTime},
    {HEADPHONE_RECHARGE_PERIOD, &UserTunables::HeadphoneChargeTermMs},
    {NICKNAME_CHANGE_DIAMOND_COST, &UserTunables::NicknameChangeDiamondCost},
    {CONDITION_MAXIMUM_LENGTH, &UserTunables::ConditionMessageMaxLength},
    {HEADPHONE_CHARGE_SYNC_TIME, &UserTunables::HeadphoneChargeSyncTime},
    {MAX_SELL_COUNT, &InventoryTunables::MaxSellCount},
    {CARD_LEVELUP_BONUS_EXP_EQUAL_CARD, &InventoryTunables::MaterialBonus},
    {CARD_LEVELUP_BONUS_PERFECT, &InventoryTunables::LevelupBonusPerfect},
    {CARD_LEVELUP_BONUS_SUPER_PERFECT, &InventoryTunables::LevelupBonusSPerfect},
    {MAX_THEME_LEVEL, &InventoryTunables::MaxThemeLevel},
    {MAX_CARD_SCORE_VALUE, &InventoryTunables::MaxCardScore},
    {MAX_CARD_ENERGY_VALUE, &InventoryTunables::MaxCardEnergy},
    {ALBUM_GRADE_THEME_BONUS_N0, &InventoryTunables::AlbumGradeThemeBonusN0},
    {ALBUM_GRADE_THEME_BONUS_N1, &InventoryTunables::AlbumGradeThemeBonusN1},
    {ALBUM_GRADE_THEME_BONUS_N2, &InventoryTunables::AlbumGradeThemeBonusN2},
    {ALBUM_GRADE_THEME_BONUS_N3, &InventoryTunables::AlbumGradeThemeBonusN3},
    {ALBUM_GRADE_THEME_BONUS_C0, &InventoryTunables::AlbumGradeThemeBonusC0},
    {ALBUM_GRADE_THEME_BONUS_C1, &InventoryTunables::AlbumGradeThemeBonusC1},
    {ALBUM_GRADE_THEME_BONUS_C2, &InventoryTunables::AlbumGradeThemeBonusC2},
    {ALBUM_GRADE_THEME_BONUS_C3, &InventoryTunables::AlbumGradeThemeBonusC3},
    {ALBUM_GRADE_THEME_BONUS_B0, &InventoryTunables::AlbumGradeThemeBonusB0},
    {ALBUM_GRADE_THEME_BONUS_B1, &InventoryTunables::AlbumGradeThemeBonusB1},
    {ALBUM_GRADE_THEME_BONUS_B2, &InventoryTunables::AlbumGradeThemeBonusB2},
    {ALBUM_GRADE_THEME_BONUS_B3, &InventoryTunables::AlbumGradeThemeBonusB3},
    {ALBUM_GRADE_THEME_BONUS_A0, &InventoryTunables::AlbumGradeThemeBonusA0},
    {ALBUM_GRADE_THEME_BONUS_A1, &InventoryTunables::AlbumGradeThemeBonusA1},
    {ALBUM_GRADE_THEME_BONUS_A2, &InventoryTunables::AlbumGradeThemeBonusA2},
    {ALBUM_GRADE_THEME_BONUS_A3, &InventoryTunables::AlbumGradeThemeBonusA3},
    {ALBUM_GRADE_THEME_BONUS_S0, &InventoryTunables::AlbumGradeThemeBonusS0},
    {ALBUM_GRADE_THEME_BONUS_S1, &InventoryTunables::AlbumGradeThemeBonusS1},
    {ALBUM_GRADE_THEME_BONUS_S2, &InventoryTunables::AlbumGradeThemeBonusS2},
    {ALBUM_GRADE_THEME_BONUS_S3, &InventoryTunables::AlbumGradeThemeBonusS3},
    {ALBUM_GRADE_THEME_BONUS_R0, &InventoryTunables::AlbumGradeThemeBonusR0},
    {ALBUM_GRADE_THEME_BONUS_R1, &InventoryTunables::AlbumGradeThemeBonusR1},
    {ALBUM_GRADE_THEME_BONUS_R2, &InventoryTunables::AlbumGradeThemeBonusR2},
    {ALBUM_GRADE_THEME_BONUS_R3, &InventoryTunables::AlbumGradeThemeBonusR3},
    {SPECIAL_NOTE_COUNT_EASY, &GameTunables::SpecialNoteCountEasy},
    {SPECIAL_NOTE_COUNT_NORMAL, &GameTunables::SpecialNoteCountNormal},
    {SPECIAL_NOTE_COUNT_HARD, &GameTunables::SpecialNoteCountHard},
    {JUDGEMENT_SCORE_MISS, &GameTunables::JudgementScoreMiss},
    {JUDGEMENT_SCORE_GOOD, &GameTunables::JudgementScoreGood},
    {JUDGEMENT_SCORE_PERFECT, &GameTunables::JudgementScorePerfect},
    {JUDGEMENT_SCORE_SPERFECT, &GameTunables::JudgementScoreSuperPerfect},
    {CARD_BALANCE_VALUE, &GameTunables::CardBalanceValue},
    {NOTE_BALANCE_VALUE, &GameTunables::NoteBalanceValue},
    {DIFFICULT_BONUS_EASY, &GameTunables::DifficultyBonusEasy},
    {DIFFICULT_BONUS_NORMAL, &GameTunables::DifficultyBonusNormal},
    {DIFFICULT_BONUS_HARD, &GameTunables::DifficultyBonusHard},
    {FEVER_LEVEL_SCORE_1, &GameTunables::FeverLevel_1_Score},
    {FEVER_LEVEL_SCORE_2, &GameTunables::FeverLevel_2_Score},
    {FEVER_LEVEL_SCORE_3, &GameTunables::FeverLevel_3_Score},
    {FEVER_LEVEL_SCORE_4, &GameTunables::FeverLevel_4_Score},
    {FEVER_LEVEL_ENTER_COUNT, &GameTunables::FeverLevelEnterCount},
    {FEVER_LEVEL_ENTER_1, &GameTunables::FeverLevel_1_Enter},
    {FEVER_LEVEL_ENTER_2, &GameTunables::FeverLevel_2_Enter},
    {FEVER_LEVEL_ENTER_3, &GameTunables::FeverLevel_3_Enter},
    {FEVER_LEVEL_ENTER_4, &GameTunables::FeverLevel_4_Enter},
    {FEVER_LEVEL_ENTER_5, &GameTunables::FeverLevel_5_Enter},
    {LIFE_GAUGE, &GameTunables::LifeGaugeMax},
    {LIFE_EASY_PENALTY, &GameTunables::LifeGaugeEasyPenalty},
    {LIFE_EASY_RECOVER, &GameTunables::LifeGaugeEasyRecover},
    {LIFE_EASY_CARD_PENALTY, &GameTunables::LifeGaugeEasyCardPenalty},
    {LIFE_EASY_CARD_RECOVER, &GameTunables::LifeGaugeEasyCardRecover},
    {LIFE_NORMAL_PENALTY, &GameTunables::LifeGaugeNormalPenalty},
    {LIFE_NORMAL_RECOVER, &GameTunables::LifeGaugeNormalRecover},
    {LIFE_NORMAL_CARD_PENALTY, &GameTunables::LifeGaugeNormalCardPenalty},
    {LIFE_NORMAL_CARD_RECOVER, &GameTunables::LifeGaugeNormalCardRecover},
    {LIFE_HARD_PENALTY, &GameTunables::LifeGaugeHardPenalty},
    {LIFE_HARD_RECOVER, &GameTunables::LifeGaugeHardRecover},
    {LIFE_HARD_CARD_PENALTY, &GameTunables::LifeGaugeHardCardPenalty},
    {LIFE_HARD_CARD_RECOVER, &GameTunables::LifeGaugeHardCardRecover},
    {LIFE_JUDGEMENT_GOOD, &GameTunables::JudgementLifeGood},
    {LIFE_JUDGEMENT_PERFECT, &GameTunables::JudgementLifePerfect},
    {LIFE_JUDGEMENT_SPERFECT, &GameTunables::JudgementLifeSuperPerfect},
    {CONTINUE_DIAMOND_COST, &GameTunables::continueDiamondCost},
    {MESSAGE_REFRESH_TIME, &MessageTunables::RefreshTime},
    {TOAST_TIME, &ViewTunables::ToastTime},
    {TOAST_TOUCHABLE, &ViewTunables::ToastTouchable},
    {HEADPHONE_DISPLAY_MAX_COUNT, &ViewTunables::HeadphoneDisplayMaxCount},
    {RHYTHM_POINT_DISPLAY_MAX_COUNT, &ViewTunables::RhythmPointDisplayMaxCount},
    {DIAMOND_COUNT_DISPLAY_MAX_COUNT, &ViewTunables::DiamondDisplayMaxCount},
    {RUBY_DISPLAY_MAX_COUNT, &ViewTunables::RubyDisplayMaxCount},
    {MUSICTICKET_DISPLAY_MAX_COUNT, &ViewTunables::MusicTicketDisplayMaxCount},
    {COLLECT_EVENT_ITEM_DISPLAY_MAX_COUNT, &ViewTunables::CollectEventItemDisplayMaxCount},
    {LOADING_TIP_COUNT, &ViewTunables::LoadingTipCount},
    {NEWS_REFRESH_TIME, &ViewTunables::NewsRefreshTime},
    {LEAGUE_WEEKLY_CLASS_LOCK4, &ViewTunables::LeagueWeeklyClassLock4},
    {LEAGUE_WEEKLY_CLASS_LOCK5, &ViewTunables::LeagueWeeklyClassLock5},
    {BACKGROUND_REFRESH_TIME, &ViewTunables::BackgroundRefreshTime},
    {SCHEDULE_INIT_TIME, &ScheduleTunables::InitTime},
    {SCHEDULE_DIAMOND_OPEN_COST, &ScheduleTunables::OpenDiamondCost},
    {LEAGUE_WEEKLY_REQUEST_REFRESH_TIME, &LeagueWeeklyTunables::RefreshTime},
    {CHAT_REFRESH_TIME, &MyRoomTunables::ChatRefreshTime},
    {FORCED_OPEN_FULL_HELP_LOBBY, &TutorialHelpTunables::LobbyVersion},
    {FORCED_OPEN_FULL_HELP_INVEN, &TutorialHelpTunables::InvenVersion},
};

}

// The variables are written one after another without a lock, so no other thread may read them
// during the call. Values that other code has already copied from a tunable don't change. Calling
// this again is possible, but it starts from the current values and not from the built-in ones: a
// key that has since disappeared from the table keeps the value of the previous call.
void ConfigureTunables() {
    // std::visit() calls the lambda with the pointer in its real type, so GetSafe() has to accept
    // all five types. The current value is passed as the fallback and the result is written back.
    // If a variable holds 20 and its key is missing, 20 goes in and 20 is stored again; if the
    // table says 30, it becomes 30.
    for (auto& [key, pointer] : tunables)
        std::visit([&](auto* tunable) { *tunable = ConfigControl::GetSafe(*tunable, key); }, pointer);
    // This value is only reached through a getter and a setter, so there is no address to put in
    // the list. It follows the same rule as the rows above: the getter supplies the fallback, and
    // without an entry in the table the setter receives the current value again.
    ViewTunables::SetLoadingTipTerm(ConfigControl::GetSafe(ViewTunables::LoadingTipTerm(), LOADING_TIP_TERM));
}

}
