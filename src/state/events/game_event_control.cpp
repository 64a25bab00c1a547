/*
 * Keeps the server's game events by type and reports whether one is active, its value and its end.
 * SetData() replaces all events at once. The last three queries share FindOpenEvent(), which
 * checks the clock on each call, so an event starts and ends without a new request.
 */
#include "state/events/game_event_control.h"

#include "foundation/time/clamped_date.h"
#include "masterdata/player/ask.h"
#include "network/command/messages.h"
#include "shell/time_control.h"

namespace velmorine {

DateTime GameEventControl::Data::EndTime() const {
    if (!data.timeEndAt) return DateTime::MinValue;
    return MsToClampedDate(*data.timeEndAt);
}
Term GameEventControl::Data::DisplayTerm() const { return TimeExtension::ToTerm(data, 1, -1); }

void GameEventControl::Close() { EventDatas.clear(); }

Answer<int> GameEventControl::GetGameEventInfo() { return Ask(PromotionCommand::getGameEventInfo(), &SetData); }

void GameEventControl::SetData(const std::vector<GameEventInfo>& events) {
    EventDatas.clear();
    // emplace() doesn't overwrite: if a type comes twice with the values 10 and 20, 10 is kept.
    for (const GameEventInfo& event : events) EventDatas.emplace(event.type, Data{event});
}

// The pointer leads into the map, so it must not be kept beyond the next SetData() or Close().
const GameEventControl::Data* GameEventControl::GetEventData(GameEventType type) {
    const auto found = EventDatas.find(int32_t(type));
    return found == EventDatas.end() ? nullptr : &found->second;
}

static const GameEventControl::Data* FindOpenEvent(GameEventType type) {
    const auto* event = GameEventControl::GetEventData(type);
    return event && event->data.isEnable && event->IsDisplayed(TimeControl::CurrentTime()) ? event : nullptr;
}

bool GameEventControl::IsOpenGameEvent(GameEventType type) { return FindOpenEvent(type); }
int GameEventControl::GetGameEventValue(GameEventType type) {
    const Data* event = FindOpenEvent(type);
    // An active event can also have the value 0; IsOpenGameEvent() tells the two cases apart.
    return event ? event->data.value : 0;
}
DateTime GameEventControl::GetEventCloseTime(GameEventType type) {
    const Data* event = FindOpenEvent(type);
    return event ? event->EndTime() : DateTime::MinValue;
}

}
