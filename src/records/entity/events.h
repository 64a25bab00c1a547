#pragma once
#include "records/asset/row.h"
#include "records/enums.h"

#include <vector>

namespace velmorine {

struct TitleJackEventRankingEntity {
    int16_t ArtistID = 0, rank = 0;
    int64_t score = 0;
    static void VisitFields(auto& visit) {
        using T = TitleJackEventRankingEntity;
        visit("ArtistID", &T::ArtistID), visit("rank", &T::rank), visit("score", &T::score);
    }
};

struct TitleJackEventEntity {
    int16_t code = 0;
    std::optional<TitleJackEventStatus> status;
    std::vector<TitleJackEventRankingEntity> ranking;
    static void VisitFields(auto& visit) {
        using T = TitleJackEventEntity;
        visit("code", &T::code), visit("status", &T::status), visit("ranking", &T::ranking);
    }
};

// The player's progress in the collect event.
struct CollectEventInfo {
    int32_t itemHaveCount = 0;
    std::optional<UnixMs> premiumBoxLastOpenTime;
    int32_t premiumBoxOpenCount = 0;  // number of premium boxes opened on the day of `premiumBoxLastOpenTime`
    static void VisitFields(auto& visit) {
        using T = CollectEventInfo;
        visit("ticketCount", &T::itemHaveCount), visit("premiumCreatedAt", &T::premiumBoxLastOpenTime);
        visit("premiumTodayCount", &T::premiumBoxOpenCount);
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

// An event such as a discount or extra experience.
struct GameEventInfo : ITiming {
    int64_t code = 0;
    int32_t type = 0;  // GameEventType, or a value unknown to this client
    bool isEnable = false;
    int32_t value = 0;
    static void VisitFields(auto& visit) {
        using T = GameEventInfo;
        visit("code", &T::code), visit("type", &T::type), visit("isEnable", &T::isEnable), visit("value", &T::value);
        visit("starAt", &T::timeStartAt), visit("endAt", &T::timeEndAt);
    }
};

struct EventStatus {
    int64_t eventID = 0;
    int32_t value = 0;
    bool isTakeReward1 = false, isTakeReward2 = false, isTakeReward3 = false, isTakeReward4 = false;
    bool isTakeReward5 = false, isTakeReward6 = false, isTakeReward7 = false;
    UnixMs refreshAt = 0;
    static void VisitFields(auto& visit) {
        using T = EventStatus;
        visit("eventID", &T::eventID), visit("value", &T::value), visit("isTakeReward1", &T::isTakeReward1);
        visit("isTakeReward2", &T::isTakeReward2), visit("isTakeReward3", &T::isTakeReward3);
        visit("isTakeReward4", &T::isTakeReward4), visit("isTakeReward5", &T::isTakeReward5);
        visit("isTakeReward6", &T::isTakeReward6), visit("isTakeReward7", &T::isTakeReward7);
        visit("endAt", &T::refreshAt);
    }
};

}
