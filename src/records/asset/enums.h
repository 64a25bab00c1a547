/*
 * Fixes the numeric codes that master data rows and the code reading them share. Enumerators
 * without an explicit value count up from the one before, so new ones can only go at the end
 * without shifting existing codes.
 */
#pragma once
#include <cstdint>

namespace velmorine {

// Enumerations for the master data. They are stored as numbers, so never reorder the values.

enum class ActionType : int32_t { Entry, GameOver, GameClear, CardLevel, StarLevel };
// Starts at 1, so a value-initialized BenefitType is 0 and matches no enumerator.
enum class BenefitType : int32_t { VOICE = 1, PHOTO, MOVIE };
enum class CardType : int32_t { Normal, Sign, Prism };
enum class IconType : int32_t { None = -1, Normal, Card, CardPack, Package, Birthday, Anniversary, Profile };
enum class ItemSellType : int32_t { Normal, Limited };
enum class PositionType : int32_t { VOCAL, DANCE, RHYTHM };
enum class PrintSight : int32_t { None = -1, Lobby, TutorialLobby, Result };
enum class SkillType : int32_t { ScoreUp, RaveBonus, DamageCut, RecoveryHp, Non };
enum class SpecialEffectType : int32_t { POWER, ITEM, EVENT_POINT };

// Unknown is -1, so MUSIC_CLEAR is 0 and SHARED is 25. A value-initialized MissionType, as in
// MissionData, is therefore MUSIC_CLEAR and not Unknown.
enum class MissionType : int32_t {
    Unknown = -1,
    MUSIC_CLEAR,
    KLQ_NOTE_TAKE,
    JUDGMENT,
    CARD_UPGRADE,
    CARD_LEVELUP,
    CARD_INTENSIFY_CHANCE,
    CARD_INTENSIFY_COUNT,
    CARD_TAKE,
    CARDPACK_BUY,
    RYTHEMPOINT_SPEND,
    HEADPHONE_SPEND,
    SNS_CONNECT,
    USER_LEVEL_UP,
    SCHEDULE_COMPLETE,
    ATTENDANCE_CONSECUTIVE,
    TOTAL_SCORE,
    PROFILE_COUNT,
    RUBY_SPEND,
    SCORE_ACHIEVE,
    DIAMOND_SPEND,
    FRIENDSHIP_LEVELUP,
    CARD_OVER_LEVEL,
    ACHIEVEMENT_REWARD,
    BENEFIT_TAKE,
    BEGINNER_MISSION_COMPLETE,
    SHARED,
};

}
