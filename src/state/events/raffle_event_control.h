#pragma once
#include "records/entity/marathon.h"
#include "shell/answer.h"
#include "state/events/raffle_event_data.h"

namespace velmorine {

struct RaffleEventItem {
    RafflePrize* Data = nullptr;
    int EntryQuantity = 0;  // number of the player's entries for this prize
};

// The player's tickets and entries in the current raffle.
class RaffleEventControl {
public:
    static Answer<int> GetRaffleEventStatus();  // returns RAFFLE_EVENT_NOT_FOUND if there is no raffle
    static Answer<int> ApplyForPrize(int16_t prizeCode, int quantity);
    static void Open(const std::vector<RaffleEventStatusEntity::Entry>& entries);
    static void Close();

    static RaffleEvent* CurrentRaffleEvent();  // null if no raffle is active
    static DateTime ExpiredTime();             // when the current raffle ends; DateNone if there is none
    static const RaffleEventItem* Find(int16_t prizeCode);
    static bool IsInCurrentRaffle(const RaffleEventItem& item);  // whether the item is a prize in the current raffle
    static std::vector<RaffleEventItem> DisplayList();           // the prizes in the current raffle, in display order

    static inline std::vector<RaffleEventItem> RaffleEventItemList;  // the prizes in the server's last response
    static inline int TicketCount = 0;
};

}
