/*
 * Reads the code lists of special effects and their events, and keeps pointers to the running and
 * the upcoming events. Open() fills both lists, and the three event queries rebuild them before
 * searching, so their answers follow the clock. The two IsUpdate functions only look at the lists
 * as they were last built.
 */
#include "state/cards/special_effects.h"

#include "records/asset/lists.h"

#include <algorithm>

namespace velmorine {

std::vector<ItemCategory> SpecialEffectInfo::Item() const {
    std::vector<ItemCategory> items;
    for (const int16_t itemCode : ReadCodes(data.item)) items.push_back(ItemCategory(itemCode));
    return items;
}

SpecialEffectEvent::SpecialEffectEvent(const SpecialEffectEventData& data)
    : data(data), MusicID(ReadCodes(data.musicID)), CardID(ReadCodes(data.cardID)) {}

using Events = SpecialEffectEventDataWrapper;

static bool HasOpenEvent(auto&& matches) {
    Events::UpdateEventList();
    return std::ranges::any_of(Events::OpenEventList, matches);
}
static bool ContainsCode(const std::vector<int16_t>& codes, int16_t code) { return std::ranges::count(codes, code); }

void Events::Open() {
    TableView::Open();
    UpdateEventList();
}
// The lists point to objects of the table, so they are emptied before it closes.
void Events::Close() {
    OpenEventList.clear(), WaitingEventList.clear();
    TableView::Close();
}

void Events::UpdateEventList() {
    OpenEventList.clear(), WaitingEventList.clear();
    const DateTime now = TimeControl::CurrentTime();
    // An event that has ended goes into neither list. A missing start time counts as 0, so such an
    // event is not listed as waiting.
    for (SpecialEffectEvent& event : Map())
        if (event.IsDisplayed(now)) OpenEventList.push_back(&event);
        else if (TimeControl::CurrentTimeMs() < event.data.timeStartAt.value_or(0)) WaitingEventList.push_back(&event);
}

bool Events::IsEventMusic(int16_t songCode) {
    return HasOpenEvent([&](auto* event) { return ContainsCode(event->MusicID, songCode); });
}
// Both codes must be in the same event. A song from one event and a card from another don't match.
bool Events::IsEventCard(int16_t songCode, int16_t cardCode) {
    return HasOpenEvent(
        [&](auto* event) { return ContainsCode(event->MusicID, songCode) && ContainsCode(event->CardID, cardCode); });
}
bool Events::IsInventoryEventCard(int16_t cardCode) {
    return HasOpenEvent([&](auto* event) { return ContainsCode(event->CardID, cardCode); });
}

bool Events::IsUpdateOpenEventList() {
    return !OpenEventList.empty() && !OpenEventList.front()->IsDisplayed(TimeControl::CurrentTime());
}
bool Events::IsUpdateWaitingEventList() {
    const DateTime now = TimeControl::CurrentTime();
    return std::ranges::any_of(WaitingEventList, [&](auto* event) { return event->IsDisplayed(now); });
}

}
