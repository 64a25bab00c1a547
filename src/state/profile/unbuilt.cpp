#include "state/profile/my_room_control.h"
#include "state/profile/schedule_control.h"

// What of the profile is still to be built. Until then it has nothing to tell.

namespace velmorine {

void ScheduleControl::CheckData() {}

bool MyRoomControl::IsNewMark() { return false; }
void MyRoomControl::CheckNewMark() {}

}
