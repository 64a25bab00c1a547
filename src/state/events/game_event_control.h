#pragma once
#include "foundation/time/date_time.h"
#include "foundation/time/term.h"
#include "records/entity/events.h"
#include "shell/answer.h"

#include <map>
#include <vector>

namespace velmorine {

// Temporary changes to the game's rules, such as lower prices. There is no notification when they start or end, so
// check them each time.
class GameEventControl {
public:
    struct Data {
        GameEventInfo data;
        DateTime EndTime() const;  // DateTime::MinValue if the event has no end
        Term DisplayTerm() const;
        bool IsDisplayed(DateTime now) const { return DisplayTerm().Contains(now); }
    };
    static void Close();
    static Answer<int> GetGameEventInfo();                          // loads the events
    static void SetData(const std::vector<GameEventInfo>& events);  // keeps the first event of each type
    // Returns the event of this type, whether or not it is active; null if there is none.
    static const Data* GetEventData(GameEventType type);

    static bool IsOpenGameEvent(GameEventType type);
    // Returns the active event's value, such as a percentage, or 0 if no event is active.
    static int GetGameEventValue(GameEventType type);
    // Returns DateTime::MinValue if no event of this type is active, or if it has no end.
    static DateTime GetEventCloseTime(GameEventType type);

private:
    static inline std::map<int32_t, Data> EventDatas;  // keyed by GameEventType
};

}
