/*
 * Plain data for timed events: the player's standing in them and the switches for bonuses such as
 * discounts. The structs have no logic of their own. A static VisitFields passes a visitor pairs
 * of a key and a member pointer, so one visitor can fill or write out whichever object it holds.
 * The key strings are independent of the member names, so a member can be renamed freely while its
 * key has to stay.
 */
#pragma once
#include "records/asset/row.h"
#include "records/enums.h"

#include <vector>

namespace velmorine {

struct TitleJackEventRankingEntity {
    int16_t ArtistID = 0, rank = 0;
    int64_t score = 0;
    static void VisitFields(auto& visit) {
        using Self = TitleJackEventRankingEntity;
        visit("ArtistID", &Self::ArtistID), visit("rank", &Self::rank), visit("score", &Self::score);
    }
};

struct TitleJackEventEntity {
    int16_t code = 0;
    // Optional, so that a missing status stays distinct from the enumerator with value 0.
    std::optional<TitleJackEventStatus> status;
    std::vector<TitleJackEventRankingEntity> ranking;
    static void VisitFields(auto& visit) {
        using Self = TitleJackEventEntity;
        visit("code", &Self::code), visit("status", &Self::status), visit("ranking", &Self::ranking);
    }
};

// The player's progress in the collect event.
struct CollectEventInfo {
    int32_t itemHaveCount = 0;
    std::optional<UnixMs> premiumBoxLastOpenTime;
    // The count goes stale when the day changes: a 3 stored with yesterday's open time means none
    // opened today, so compare the days first.
    int32_t premiumBoxOpenCount = 0;  // number of premium boxes opened on the day of `premiumBoxLastOpenTime`
    static void VisitFields(auto& visit) {
        using Self = CollectEventInfo;
        // The item count travels under the key "ticketCount".
        visit("ticketCount", &Self::itemHaveCount), visit("premiumCreatedAt", &Self::premiumBoxLastOpenTime);
        visit("premiumTodayCount", &Self::premiumBoxOpenCount);
    }
};

// Values follow from position, USER_EXP being 0 and RESULT_REWARD_GET_EVENT 7. Append new types at
// the end, as inserting one renumbers those after it.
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
    // Cast before comparing, since a scoped enum does not convert to an integer by itself.
    int32_t type = 0;  // GameEventType, or a value unknown to this client
    bool isEnable = false;
    int32_t value = 0;
    static void VisitFields(auto& visit) {
        using Self = GameEventInfo;
        visit("code", &Self::code), visit("type", &Self::type), visit("isEnable", &Self::isEnable);
        visit("value", &Self::value), visit("starAt", &Self::timeStartAt), visit("endAt", &Self::timeEndAt);
    }
};

struct EventStatus {
    int64_t eventID = 0;
    int32_t value = 0;
    // The flags are separate members with separate keys, so an eighth reward needs a member here
    // and a visit below.
    bool isTakeReward1 = false, isTakeReward2 = false, isTakeReward3 = false, isTakeReward4 = false;
    bool isTakeReward5 = false, isTakeReward6 = false, isTakeReward7 = false;
    UnixMs refreshAt = 0;
    static void VisitFields(auto& visit) {
        using Self = EventStatus;
        visit("eventID", &Self::eventID), visit("value", &Self::value), visit("isTakeReward1", &Self::isTakeReward1);
        visit("isTakeReward2", &Self::isTakeReward2), visit("isTakeReward3", &Self::isTakeReward3);
        visit("isTakeReward4", &Self::isTakeReward4), visit("isTakeReward5", &Self::isTakeReward5);
        visit("isTakeReward6", &Self::isTakeReward6), visit("isTakeReward7", &Self::isTakeReward7);
        visit("endAt", &Self::refreshAt);
    }
};

}
