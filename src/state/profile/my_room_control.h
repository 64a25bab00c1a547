#pragma once
#include "basic/tunables/my_room.h"

namespace velmorine {

// The screen "My Room", from which the player opens the card book and the achievements.
class MyRoomControl : public MyRoomTunables {
public:
    static bool IsNewMark();  // whether the card book or the achievements have a badge
    static void CheckNewMark();
};

}
