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
    static void Fields(auto& f) {
        using T = MarathonEventInfoEntity;
        f("eventCode", &T::eventCode), f("rank", &T::rank), f("startAt", &T::startAt), f("endAt", &T::endAt);
        f("takeRewardLimitAt", &T::takeRewardLimitAt), f("rankingRewardTaken", &T::rankingRewardTaken);
    }
};

struct MarathonEventStatusEntity {
    int32_t eventCode = 0, itemQuantity = 0, rank = 0, totalPoints = 0;
    static void Fields(auto& f) {
        using T = MarathonEventStatusEntity;
        f("eventCode", &T::eventCode), f("itemQuantity", &T::itemQuantity), f("rank", &T::rank);
        f("totalPoints", &T::totalPoints);
    }
};

struct MarathonPointRewardEntity {
    int16_t code = 0;
    bool isLast = false, isComplete = false;
    static void Fields(auto& f) {
        using T = MarathonPointRewardEntity;
        f("code", &T::code), f("isLast", &T::isLast), f("isComplete", &T::isComplete);
    }
};

struct MarathonExchangeEntity {
    int16_t code = 0;
    int32_t buyCount = 0;  // exchanges left, if their number is limited
    static void Fields(auto& f) {
        f("code", &MarathonExchangeEntity::code), f("buyCount", &MarathonExchangeEntity::buyCount);
    }
};

struct RaffleEventStatusEntity {
    struct Entry {
        int16_t code = 0;
        int32_t entryQty = 0;
        static void Fields(auto& f) { f("code", &Entry::code), f("entryQty", &Entry::entryQty); }
    };

    int32_t ticketCount = 0;
    std::vector<Entry> raffleEventItems;
    static void Fields(auto& f) {
        using T = RaffleEventStatusEntity;
        f("ticketCount", &T::ticketCount), f("raffleEventItems", &T::raffleEventItems);
    }
};

}
