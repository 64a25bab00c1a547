#pragma once
#include "records/asset/row.h"

#include <vector>

namespace velmorine {

// The player's progress in the marathon and raffle events.

struct MarathonEventInfoEntity {
    int16_t eventCode = 0;
    std::optional<int32_t> rank;
    UnixMs startAt = 0, endAt = 0, takeRewardLimitAt = 0;
    bool rankingRewardTaken = false;
    static void Fields(auto& field) {
        using T = MarathonEventInfoEntity;
        field("eventCode", &T::eventCode), field("rank", &T::rank), field("startAt", &T::startAt);
        field("endAt", &T::endAt), field("takeRewardLimitAt", &T::takeRewardLimitAt);
        field("rankingRewardTaken", &T::rankingRewardTaken);
    }
};

struct MarathonEventStatusEntity {
    int32_t eventCode = 0, itemQuantity = 0, rank = 0, totalPoints = 0;
    static void Fields(auto& field) {
        using T = MarathonEventStatusEntity;
        field("eventCode", &T::eventCode), field("itemQuantity", &T::itemQuantity), field("rank", &T::rank);
        field("totalPoints", &T::totalPoints);
    }
};

struct MarathonPointRewardEntity {
    int16_t code = 0;
    bool isLast = false, isComplete = false;
    static void Fields(auto& field) {
        using T = MarathonPointRewardEntity;
        field("code", &T::code), field("isLast", &T::isLast), field("isComplete", &T::isComplete);
    }
};

struct MarathonExchangeEntity {
    int16_t code = 0;
    int32_t buyCount = 0;  // how often the player can still buy this product, if its purchases are limited
    static void Fields(auto& field) {
        field("code", &MarathonExchangeEntity::code), field("buyCount", &MarathonExchangeEntity::buyCount);
    }
};

struct RaffleEventStatusEntity {
    struct Entry {
        int16_t code = 0;
        int32_t entryQty = 0;
        static void Fields(auto& field) { field("code", &Entry::code), field("entryQty", &Entry::entryQty); }
    };

    int32_t ticketCount = 0;
    std::vector<Entry> raffleEventItems;
    static void Fields(auto& field) {
        using T = RaffleEventStatusEntity;
        field("ticketCount", &T::ticketCount), field("raffleEventItems", &T::raffleEventItems);
    }
};

}
