#pragma once
#include <cstdint>

namespace velmorine {

// Enumerations that are transmitted or stored as numbers, so never reorder the values.

enum class ItemCategory : int32_t {
    None = -1,
    CardInventoryExpand,
    PaidDiamond,
    FreeDiamond,
    PaidRhythmPoint,
    FreeRhythmPoint,
    PaidHeadphone,
    FreeHeadphone,
    PaidCorvanCoin,
    FreeCorvanCoin,
    PaidRuby,
    FreeRuby,
    NicknameChanger,
    ThemeChanger,
    PassTicket,
    CardPackNormal,
    CardPackPremium,
    CardPackSpecial,
    CardPackC,
    CardPackB,
    CardPackA,
    CardPackS,
    CardPackR,
    CardPackMaterial,
    SelectCard,
    SelectCardSelected,
    RandomBox,
    CardPackDesign,
    Exp,
    Profile,
    CardPackRuby,
    CardPackSign,
    CardPackPrism,
    Membership,
    QX47_Ruby,
    QX47_Sapphire,
    QX47_Emerald,
    VideoWatchItem,
    RaffleEventTicket,
    MarathonEventItem,
};

enum class CardGrade : int32_t { C, B, A, S, R, N };  // the lowest grade is N, not C

enum class Difficult : int32_t { EASY, NORMAL, HARD };

enum class Language : int32_t {
    None = -1,
    Korean,
    English,
    Spanish,
    Portuguese,
    Arabic,
    Turkish,
    Indonesian,
    Japanese,
};

enum class Device : int32_t { ENGINE3D, IOS, ANDROID };

enum class PlatformChannel : int32_t { NONE = -2, GUEST, GOOGLE, FACEBOOK };

enum class TutorialStep : int32_t { None = -1, ProfileSetting, AutoSync, Reward };

enum class AuthProvider : int32_t { TEMP, LOCAL, LEGACY };

enum class MessageType : int32_t {
    CARD,
    NOTICE,
    EVENT,
    GIFT,
    ATTENDANCE,
    ATTENDANCE_EVENT,
    ATTENDANCE_CONSECUTIVE,
    ERRORMESSAGE,
};

enum class MessageStatus : int32_t { Unconfirmed, Opened, Delected, Expired };

enum class ScoreGrade : int32_t { ONE_STAR, TWO_STAR, THREE_STAR };

// Types of player statistics. The first three refer to a song, the fourth to a card.
enum class StatisticsType : int16_t {
    BestScore,
    MostPlayedMusic,
    HighestComboCount,
    HighestCardLevel,
    AccruePlayCount,  // this and the following statistics are plain numbers, without a song or card
    AccureCardIntensify,
    AccrueFullCombo,
    AccrueSuperPerfect,
    AccrueOneMiss,
};

enum class TitleJackEventStatus : int32_t { NOT_PERIOD, IS_PERIOD, RESULT_PERIOD, RANKING_RESULT };

enum class LeagueWeeklyClass : int32_t {  // sorted from lowest to highest
    CLASS_BRONZE_1,
    CLASS_BRONZE_2,
    CLASS_BRONZE_3,
    CLASS_SILVER_1,
    CLASS_SILVER_2,
    CLASS_SILVER_3,
    CLASS_GOLD_1,
    CLASS_GOLD_2,
    CLASS_GOLD_3,
    CLASS_PLATINUM_1,
    CLASS_PLATINUM_2,
    CLASS_PLATINUM_3,
    CLASS_MASTER_1,
    CLASS_MASTER_2,
    CLASS_MASTER_3,
};

enum class ADType : int32_t { NONE, DIAMOND1, DIAMOND2, GAME_REWARD, SCHEDULE, OFFER_WALL };

enum class CollectEventBoxOpenType : int32_t {
    GeneralBox = 5,
    PremiumBoxFree,
    PremiumBoxUseItem,
    PremiumBoxUseDiamond,
};

}
