#pragma once
#include "foundation/time/date_time.h"
#include "records/entity/events.h"
#include "shell/answer.h"

namespace velmorine {

// Times in which rules of the game differ, such as cheaper plays.
class GameEventControl {
public:
    static Answer<int> GetGameEventInfo();  // from the server
    static bool IsOpenGameEvent(GameEventType type);
    static int GetGameEventValue(GameEventType type);       // 0 without it
    static DateTime GetEventCloseTime(GameEventType type);  // DateTime::MinValue without it
};

}
