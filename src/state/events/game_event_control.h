#pragma once
#include "foundation/time/date_time.h"
#include "foundation/time/term.h"
#include "records/entity/events.h"
#include "shell/answer.h"

#include <map>
#include <vector>

namespace velmorine {

// Times in which rules of the game differ, such as cheaper plays. They begin and end by the clock alone.
class GameEventControl {
public:
    struct Data {
        GameEventInfo data;
        DateTime EndTime() const;  // DateTime::MinValue if it has none
        Term DisplayTerm() const;
        bool IsDisplayed(DateTime now) const { return DisplayTerm().Contains(now); }
    };
    static void Close();
    static Answer<int> GetGameEventInfo();                        // from the server
    static void SetData(const std::vector<GameEventInfo>& data);  // the first of each type counts
    static const Data* GetEventData(GameEventType type);          // null if there is none

    static bool IsOpenGameEvent(GameEventType type);
    static int GetGameEventValue(GameEventType type);       // 0 without it
    static DateTime GetEventCloseTime(GameEventType type);  // DateTime::MinValue without it

private:
    static inline std::map<int32_t, Data> EventDatas;  // by type
};

}
