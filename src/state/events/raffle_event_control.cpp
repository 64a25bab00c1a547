/*
 * Keeps the player's raffle tickets and entries in step with the server. Both requests end in
 * `ApplyStatus`, which replaces the ticket count and, through `Open`, the whole item list. The
 * list may hold prizes of other raffles, so `DisplayList` filters it by the raffle that is active
 * at the time of the call.
 */
#include "state/events/raffle_event_control.h"

#include "masterdata/player/ask.h"
#include "network/command/events.h"
#include "shell/time_control.h"

#include <algorithm>
#include <map>

namespace velmorine {

static void ApplyStatus(const RaffleEventStatusEntity& status) {
    RaffleEventControl::TicketCount = status.ticketCount, UserControl::RaffleEventTicket.Set(status.ticketCount);
    RaffleEventControl::Open(status.raffleEventItems);
}

RaffleEvent* RaffleEventControl::CurrentRaffleEvent() {
    return RaffleEventDataWrapper::GetData(TimeControl::CurrentTime());
}
DateTime RaffleEventControl::ExpiredTime() {
    const RaffleEvent* event = CurrentRaffleEvent();
    return event ? event->DisplayTerm().EndAt() : DateNone;
}

// Without an active raffle, no request is sent and the stored tickets and items stay as they are.
Answer<int> RaffleEventControl::GetRaffleEventStatus() {
    const RaffleEvent* event = CurrentRaffleEvent();
    if (!event) return ReadyAnswer(int(ResponseCode::RAFFLE_EVENT_NOT_FOUND));
    return Ask(RaffleEventCommand::getRaffleEventStatus(event->Code()), &ApplyStatus);
}
Answer<int> RaffleEventControl::ApplyForPrize(int16_t prizeCode, int quantity) {
    return Ask(RaffleEventCommand::applyForPrize(prizeCode, quantity), &ApplyStatus);
}

// Entries whose code has no row in the prize table are dropped, so `Data` is set in each item
// added here.
void RaffleEventControl::Open(const std::vector<RaffleEventStatusEntity::Entry>& entries) {
    RaffleEventItemList.clear();
    for (auto& entry : entries)
        if (RafflePrize* prize = RaffleEventItemDataWrapper::GetData(entry.code))
            RaffleEventItemList.push_back({prize, entry.entryQty});
}
void RaffleEventControl::Close() { RaffleEventItemList.clear(), TicketCount = 0; }

// The pointer leads into `RaffleEventItemList`, so don't keep it across `Open` or `Close`.
const RaffleEventItem* RaffleEventControl::Find(int16_t prizeCode) {
    const auto found =
        std::ranges::find_if(RaffleEventItemList, [=](auto& item) { return item.Data->Code() == prizeCode; });
    return found == RaffleEventItemList.end() ? nullptr : &*found;
}

bool RaffleEventControl::IsInCurrentRaffle(const RaffleEventItem& item) {
    const RaffleEvent* event = CurrentRaffleEvent();
    return event && item.Data->RaffleEventCode() == event->Code();
}

std::vector<RaffleEventItem> RaffleEventControl::DisplayList() {
    // A multimap keeps prizes that share an index, in list order: indexes 2, 1, 2 come out as 1,
    // first 2, second 2.
    std::multimap<int, RaffleEventItem> itemsByIndex;
    for (const RaffleEventItem& item : RaffleEventItemList)
        if (IsInCurrentRaffle(item)) itemsByIndex.emplace(item.Data->data.index, item);
    std::vector<RaffleEventItem> items;
    for (auto& [index, item] : itemsByIndex) items.push_back(item);
    return items;
}

}
