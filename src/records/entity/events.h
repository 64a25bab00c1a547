#pragma once
#include "records/asset/row.h"
#include "records/enums.h"

#include <vector>

namespace velmorine {

struct TitleJackEventRankingEntity {
    int16_t ArtistID = 0, rank = 0;
    int64_t score = 0;
    static void Fields(auto& f) {
        using T = TitleJackEventRankingEntity;
        f("ArtistID", &T::ArtistID), f("rank", &T::rank), f("score", &T::score);
    }
};

struct TitleJackEventEntity {
    int16_t code = 0;
    std::optional<TitleJackEventStatus> status;
    std::vector<TitleJackEventRankingEntity> ranking;
    static void Fields(auto& f) {
        using T = TitleJackEventEntity;
        f("code", &T::code), f("status", &T::status), f("ranking", &T::ranking);
    }
};

// The player's progress in the collect event.
struct CollectEventInfo {
    int32_t itemHaveCount = 0;
    std::optional<UnixMs> premiumBoxLastOpenTime;
    int32_t premiumBoxOpenCount = 0;  // today
    static void Fields(auto& f) {
        using T = CollectEventInfo;
        f("ticketCount", &T::itemHaveCount), f("premiumCreatedAt", &T::premiumBoxLastOpenTime);
        f("premiumTodayCount", &T::premiumBoxOpenCount);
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
    static void Fields(auto& f) {
        using T = GameEventInfo;
        f("code", &T::code), f("type", &T::type), f("isEnable", &T::isEnable), f("value", &T::value);
        f("starAt", &T::timeStartAt), f("endAt", &T::timeEndAt);
    }
};

struct EventStatus {
    int64_t eventID = 0;
    int32_t value = 0;
    bool isTakeReward1 = false, isTakeReward2 = false, isTakeReward3 = false, isTakeReward4 = false;
    bool isTakeReward5 = false, isTakeReward6 = false, isTakeReward7 = false;
    UnixMs refreshAt = 0;
    static void Fields(auto& f) {
        using T = EventStatus;
        f("eventID", &T::eventID), f("value", &T::value), f("isTakeReward1", &T::isTakeReward1);
        f("isTakeReward2", &T::isTakeReward2), f("isTakeReward3", &T::isTakeReward3);
        f("isTakeReward4", &T::isTakeReward4), f("isTakeReward5", &T::isTakeReward5);
        f("isTakeReward6", &T::isTakeReward6), f("isTakeReward7", &T::isTakeReward7), f("endAt", &T::refreshAt);
    }
};

}
