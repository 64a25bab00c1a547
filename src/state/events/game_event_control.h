#pragma once
#include "foundation/time/date_time.h"
#include "foundation/time/term.h"
#include "records/entity/events.h"
#include "shell/answer.h"

#include <map>
#include <vector>

namespace velmorine {

// Temporary changes to the game's rules, such as lower prices. No listener is notified when they start or end.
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
    // Returns the event of this type, even if it isn't active now; null if there is none.
    static const Data* GetEventData(GameEventType type);

    static bool IsOpenGameEvent(GameEventType type);
    // Returns the active event's value, such as a percentage; 0 if none is active.
    static int GetGameEventValue(GameEventType type);
    static DateTime GetEventCloseTime(GameEventType type);  // DateTime::MinValue if none is active, or it has no end

private:
    static inline std::map<int32_t, Data> EventDatas;  // keyed by GameEventType
};

}
