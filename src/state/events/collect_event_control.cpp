/*
 * Tracks the player's progress in a collect event, and works out from it which boxes can be opened
 * and when. GetCollectEventInfo() requests the progress, and SetData() stores it with the code of
 * the first open event. WrapperData() uses that code to find the event's row again, which the
 * limits, prices and cooldowns are read from. PlayGotcha() opens a box and writes the outcome back
 * into the same progress.
 */
#include "state/events/collect_event_control.h"

#include "foundation/event/broadcast_tunnel.h"
#include "foundation/time/clamped_date.h"
#include "masterdata/player/ask.h"
#include "network/command/messages.h"
#include "state/rewards/provide_control.h"

#include <algorithm>

namespace velmorine {
namespace {

void NotifyUpdate() { UpdateTunnel::Notify("com.corvanthel.update.collectevent"); }

// The protocol only has 16 bits for the codes of collect events.
int16_t ToWireCode(int64_t eventCode) { return int16_t(eventCode); }

}

void CollectEventControl::Open() { Close(); }
// The event code keeps its old value, which has no effect because WrapperData() checks `EventData`
// first.
void CollectEventControl::Close() { EventData.reset(); }

CollectEvent* CollectEventControl::GetOpenCollectEventData() {
    const auto& openEvents = CollectEventDataWrapper::OpenEventList;
    return openEvents.empty() ? nullptr : openEvents.front();
}
// Searches by the stored code instead of the open list, so the progress stays tied to its own
// event after that event has left the list.
CollectEvent* CollectEventControl::WrapperData() {
    return EventData ? CollectEventDataWrapper::GetData(eventCode_) : nullptr;
}

bool CollectEventControl::IsItemCollectTime() {
    const CollectEvent* event = GetOpenCollectEventData();
    // An event without an end time for items counts as 0 here, so it gives none.
    return event && TimeControl::CurrentTimeMs() < event->data.timeGetItemEndAt.value_or(0);
}
bool CollectEventControl::IsUpdateCheckCollectEventList() {
    return CollectEventDataWrapper::IsUpdateOpenEventList() || CollectEventDataWrapper::IsUpdateWaitingEventList();
}

Answer<int> CollectEventControl::GetCollectEventInfo() {
    const CollectEvent* event = GetOpenCollectEventData();
    // Nothing is sent in this case. The caller gets the error code as an answer that is already
    // complete.
    if (!event) return ReadyAnswer(int(ResponseCode::COLLECT_EVENT_TIME_OVER));
    return Ask(PromotionCommand::getCollectEventInfo(ToWireCode(event->Code())), &SetData);
}

void CollectEventControl::SetData(const CollectEventInfo& progress) {
    const CollectEvent* event = GetOpenCollectEventData();
    // If no event is open when the answer arrives, the previous progress stays in place.
    if (!event) return;
    EventData = progress, eventCode_ = event->Code();
    LastRequestTime = TimeControl::CurrentTime();
}
// Goes through SetData(), so it also renews the event code and the request time, and does nothing
// while no event is open.
void CollectEventControl::ClearData() { SetData({}); }
void CollectEventControl::ResetDateAndOpenCount() {
    if (EventData) EventData->premiumBoxOpenCount = 0, EventData->premiumBoxLastOpenTime.reset();
}

void CollectEventControl::AddPremiumBoxItem(int count) {
    if (EventData) EventData->itemHaveCount += count;
}
// The stored count belongs to the day of the last opening. Three boxes opened yesterday therefore
// count as 0 today, without anything having to reset the count at midnight.
int CollectEventControl::PremiumBoxOpenCount() {
    const bool wasOpenedToday = GetPremiumBoxLastOpenTime().Date() == TimeControl::CurrentTime().Date();
    return EventData && wasOpenedToday ? EventData->premiumBoxOpenCount : 0;
}
bool CollectEventControl::CheckExceedBoxOpenCount() {
    const CollectEvent* event = WrapperData();
    return !event || PremiumBoxOpenCount() >= event->data.openItemMaxcount;
}
bool CollectEventControl::CheckEnoughItemCount(BoxType box) {
    const CollectEvent* event = WrapperData();
    if (!event) return true;
    // With a price of 10, 9 items give true and 10 give false.
    return CollectEventItem() < (box == BoxType::General ? event->data.openItemValue1 : event->data.openItemValue2);
}

DateTime CollectEventControl::GetPremiumBoxLastOpenTime() {
    const auto openedAtMs = EventData ? EventData->premiumBoxLastOpenTime : std::nullopt;
    return openedAtMs ? MsToClampedDate(*openedAtMs) : DateNone;
}
DateTime CollectEventControl::GetPremiumBoxNextOpenTime() {
    const CollectEvent* event = WrapperData();
    if (!event) return DateNone;
    const DateTime lastOpenTime = GetPremiumBoxLastOpenTime(),
                   nextMidnight = lastOpenTime.Date() + std::chrono::days(1);
    // The cooldown ends at midnight at the latest, when the daily count starts over. With a
    // cooldown of 4 hours, a box opened at 08:00 is free again at 12:00, and one opened at 22:00
    // at 00:00.
    return std::min(lastOpenTime + std::chrono::hours(event->data.openItemCooltime2), nextMidnight);
}
bool CollectEventControl::GetPremiumBoxOpenAvailable() {
    // Without a loaded event the next opening time is DateNone, so it is the limit check that
    // makes the result false.
    return TimeControl::CurrentTime() >= GetPremiumBoxNextOpenTime() && !CheckExceedBoxOpenCount();
}

WWWFile::DownloadPath CollectEventControl::GetCollectEventItemIconPath() {
    const CollectEvent* event = WrapperData();
    return event ? event->EventItemImagePath() : WWWFile::DownloadPath();
}

Answer<int> CollectEventControl::PlayGotcha(CollectEventBoxOpenType openType) {
    const CollectEvent* openEvent = GetOpenCollectEventData();
    const CollectEvent* event = openEvent ? openEvent : WrapperData();
    if (!event) return ReadyAnswer(int(ResponseCode::COLLECT_EVENT_TIME_OVER));
    if (openType != CollectEventBoxOpenType::GeneralBox && GetPremiumBoxOpenAvailable())
        openType = CollectEventBoxOpenType::PremiumBoxFree;  // the box is free by now, so the player isn't charged
    // Calculated after the type may have changed to the free box, which costs no diamonds.
    const int diamondCost = openType == CollectEventBoxOpenType::PremiumBoxUseDiamond ? event->data.openItemValue3 : 0;
    return Ask(PromotionCommand::playGotcha(ToWireCode(event->Code()), openType),
               [=](struct PlayGotcha response) -> host::Routine {
                   if (diamondCost) UserControl::DecreaseDiamond(diamondCost);
                   // Looked up again because the progress can be cleared while the request is
                   // running. A non-null result also means that `EventData` has a value.
                   if (const CollectEvent* currentEvent = WrapperData()) {
                       if (openType != CollectEventBoxOpenType::GeneralBox) {
                           int32_t& openCount = EventData->premiumBoxOpenCount;
                           // Must come before the opening time is updated, because
                           // PremiumBoxOpenCount() compares that time with today. If 2 boxes were
                           // opened yesterday, this gives 0 + 1 = 1; with the new time already set
                           // it would give 3.
                           openCount = std::min(PremiumBoxOpenCount() + 1, currentEvent->data.openItemMaxcount);
                           EventData->premiumBoxLastOpenTime = TimeControl::CurrentTimeMs();
                       }
                       // Takes over the server's count instead of subtracting the price here.
                       EventData->itemHaveCount = response.ticketCount;
                   }
                   co_await ProvideControl::Deliver({{"all", std::move(response.receiveItem)}});
                   // Sent after the delivery has finished, so listeners don't update before the
                   // items are handed over.
                   NotifyUpdate();
               });
}

}
