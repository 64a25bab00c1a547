/*
 * Data for the marathon and raffle events: when an event runs, how far the player has got, and
 * which rewards, exchange products and raffle entries belong to it. The records do not point to
 * each other; they are related only through codes. VisitFields lists the keys under which the
 * members are read or written.
 */
#pragma once
#include "records/asset/row.h"

#include <vector>

namespace velmorine {

// The marathon and raffle events, and the player's progress in them.

struct MarathonEventInfoEntity {
    int16_t eventCode = 0;
    // Empty means that there is no rank, whereas MarathonEventStatusEntity has a plain integer
    // that starts at 0.
    std::optional<int32_t> rank;
    UnixMs startAt = 0, endAt = 0, takeRewardLimitAt = 0;
    bool rankingRewardTaken = false;
    static void VisitFields(auto& visit) {
        using Self = MarathonEventInfoEntity;
        visit("eventCode", &Self::eventCode), visit("rank", &Self::rank), visit("startAt", &Self::startAt);
        visit("endAt", &Self::endAt), visit("takeRewardLimitAt", &Self::takeRewardLimitAt);
        visit("rankingRewardTaken", &Self::rankingRewardTaken);
    }
};

struct MarathonEventStatusEntity {
    // The event code is 32 bits wide here but 16 in MarathonEventInfoEntity, so compare the two in
    // the wider type.
    int32_t eventCode = 0, itemQuantity = 0, rank = 0, totalPoints = 0;
    static void VisitFields(auto& visit) {
        using Self = MarathonEventStatusEntity;
        visit("eventCode", &Self::eventCode), visit("itemQuantity", &Self::itemQuantity), visit("rank", &Self::rank);
        visit("totalPoints", &Self::totalPoints);
    }
};

struct MarathonPointRewardEntity {
    int16_t code = 0;
    bool isLast = false, isComplete = false;
    static void VisitFields(auto& visit) {
        using Self = MarathonPointRewardEntity;
        visit("code", &Self::code), visit("isLast", &Self::isLast), visit("isComplete", &Self::isComplete);
    }
};

struct MarathonExchangeEntity {
    int16_t code = 0;
    // Counts down despite its name: 2 means two more can be had, not two already bought.
    int32_t buyCount = 0;  // how many more the player can get, if the product is limited
    static void VisitFields(auto& visit) {
        visit("code", &MarathonExchangeEntity::code), visit("buyCount", &MarathonExchangeEntity::buyCount);
    }
};

struct RaffleEventStatusEntity {
    // Ties a number of entries to one raffle item's code; tickets not tied to an item are counted
    // in `ticketCount`.
    struct Entry {
        int16_t code = 0;
        int32_t entryQty = 0;
        static void VisitFields(auto& visit) { visit("code", &Entry::code), visit("entryQty", &Entry::entryQty); }
    };

    int32_t ticketCount = 0;
    std::vector<Entry> raffleEventItems;
    static void VisitFields(auto& visit) {
        using Self = RaffleEventStatusEntity;
        visit("ticketCount", &Self::ticketCount), visit("raffleEventItems", &Self::raffleEventItems);
    }
};

}
