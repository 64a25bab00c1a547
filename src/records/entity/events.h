#pragma once
#include "records/asset/row.h"
#include "records/enums.h"

#include <vector>

namespace velmorine {

struct TitleJackEventRankingEntity {
    int16_t ArtistID = 0, rank = 0;
    int64_t score = 0;
    static void Fields(auto& field) {
        using T = TitleJackEventRankingEntity;
        field("ArtistID", &T::ArtistID), field("rank", &T::rank), field("score", &T::score);
    }
};

struct TitleJackEventEntity {
    int16_t code = 0;
    std::optional<TitleJackEventStatus> status;
    std::vector<TitleJackEventRankingEntity> ranking;
    static void Fields(auto& field) {
        using T = TitleJackEventEntity;
        field("code", &T::code), field("status", &T::status), field("ranking", &T::ranking);
    }
};

// The player's progress in the collect event.
struct CollectEventInfo {
    int32_t itemHaveCount = 0;
    std::optional<UnixMs> premiumBoxLastOpenTime;
    int32_t premiumBoxOpenCount = 0;  // number of premium boxes opened today
    static void Fields(auto& field) {
        using T = CollectEventInfo;
        field("ticketCount", &T::itemHaveCount), field("premiumCreatedAt", &T::premiumBoxLastOpenTime);
        field("premiumTodayCount", &T::premiumBoxOpenCount);
    }
};

enum class GameEventType : int32_t {
    USER_EXP,
    INTENSIFY_PROBABILITY_UP,
    INTENSIFY_DISCOUNT,
    DISCOUNT_HEADPHONE,
    MISSION_EXP,
    OFFERWALL,
    SPECIAL_EFFECT_EVENT,
    RESULT_REWARD_GET_EVENT,
};

// An event that temporarily changes game rules, such as prices.
struct GameEventInfo : ITiming {
    int64_t code = 0;
    int32_t type = 0;  // GameEventType, or a value unknown to this client
    bool isEnable = false;
    int32_t value = 0;
    static void Fields(auto& field) {
        using T = GameEventInfo;
        field("code", &T::code), field("type", &T::type), field("isEnable", &T::isEnable), field("value", &T::value);
        field("starAt", &T::timeStartAt), field("endAt", &T::timeEndAt);
    }
};

struct EventStatus {
    int64_t eventID = 0;
    int32_t value = 0;
    bool isTakeReward1 = false, isTakeReward2 = false, isTakeReward3 = false, isTakeReward4 = false;
    bool isTakeReward5 = false, isTakeReward6 = false, isTakeReward7 = false;
    UnixMs refreshAt = 0;
    static void Fields(auto& field) {
        using T = EventStatus;
        field("eventID", &T::eventID), field("value", &T::value), field("isTakeReward1", &T::isTakeReward1);
        field("isTakeReward2", &T::isTakeReward2), field("isTakeReward3", &T::isTakeReward3);
        field("isTakeReward4", &T::isTakeReward4), field("isTakeReward5", &T::isTakeReward5);
        field("isTakeReward6", &T::isTakeReward6), field("isTakeReward7", &T::isTakeReward7);
        field("endAt", &T::refreshAt);
    }
};

}
