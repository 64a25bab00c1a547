#include "state/events/game_event_control.h"
#include "wire/response_code.h"

// What of the events is still to be built. Until then there are none.

namespace velmorine {

Answer<int> GameEventControl::GetGameEventInfo() { return AtOnce(int(ResponseCode::OK)); }
bool GameEventControl::IsOpenGameEvent(GameEventType) { return false; }
int GameEventControl::GetGameEventValue(GameEventType) { return 0; }
DateTime GameEventControl::GetEventCloseTime(GameEventType) { return DateTime::MinValue; }


}
