#include "network/command/messages.h"
#include "player.h"

#include <algorithm>

// Events that change a rule for all players. Those added to the database by hand take precedence over those in
// content/tables/events/gameeventdata.csv.
namespace velmorine::server {
namespace {

struct GameEventData : IAsset, ITiming {
    int32_t type = 0, value = 0;
    static void VisitFields(auto& visit) {
        using Self = GameEventData;
        IAsset::VisitFields(visit), visit("type", &Self::type), visit("value", &Self::value),
            visit("startAt", &Self::timeStartAt);
        visit("endAt", &Self::timeEndAt);
    }
};
constexpr Sheet<GameEventData> gameEventSheet{"gameeventdata"};

// The game only uses the first event of each type. So the table's rows are sorted by start time, and past events are
// left out.
std::vector<GameEventInfo> ListGameEvents(const RequestContext& context) {
    std::vector<GameEventInfo> events = context.store.All(sharedAccountId, gameEvents);
    std::vector<const GameEventData*> sortedRows;
    for (const GameEventData& row : context.content.Rows(gameEventSheet)) sortedRows.push_back(&row);
    std::ranges::sort(sortedRows, {}, [](const GameEventData* row) { return row->timeStartAt.value_or(0); });
    for (const GameEventData* row : sortedRows)
        if (context.now <= row->timeEndAt.value_or(INT64_MAX)) {
            GameEventInfo& event = events.emplace_back();
            event.code = row->code, event.type = row->type, event.value = row->value, event.isEnable = true;
            event.timeStartAt = row->timeStartAt, event.timeEndAt = row->timeEndAt;
        }
    return events;
}

}

std::optional<int> GameEventValue(const RequestContext& context, GameEventType type) {
    for (const GameEventInfo& event : ListGameEvents(context))
        if (event.isEnable && event.type == int(type) && IsActive(event, context.now)) return event.value;
    return std::nullopt;
}

void AddGameEventRules(Rules& rules) {
    rules.AddHandler(PromotionCommand::getGameEventInfo,
                     [](RequestContext& context) { return ListGameEvents(context); });
}

}
