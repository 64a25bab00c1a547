#pragma once
#include "records/entity/marathon.h"
#include "shell/answer.h"
#include "state/events/raffle_event_data.h"

namespace velmorine {

struct RaffleEventItem {
    RafflePrize* Data = nullptr;
    int EntryQuantity = 0;  // of the player
};

// The player's part in the raffle that is on.
class RaffleEventControl {
public:
    static Answer<int> GetRaffleEventStatus();  // RAFFLE_EVENT_NOT_FOUND without one
    static Answer<int> ApplyForPrize(int16_t prize, int quantity);
    static void Open(const std::vector<RaffleEventStatusEntity::Entry>& entries);
    static void Close();

    static RaffleEvent* CurrentRaffleEvent();  // null without one
    static DateTime ExpiredTime();             // of the current one
    static const RaffleEventItem* Find(int16_t prize);
    static bool IsOn(const RaffleEventItem& item);      // it is a prize of the current one
    static std::vector<RaffleEventItem> DisplayList();  // the prizes of the current one, in their order

    static inline std::vector<RaffleEventItem> RaffleEventItemList;  // all that the server has told of
    static inline int TicketCount = 0;
};

}
