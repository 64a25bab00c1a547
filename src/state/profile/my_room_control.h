#pragma once
#include "basic/tunables/my_room.h"

namespace velmorine {

// The "My Room" screen, which leads to the card book and the achievements.
class MyRoomControl : public MyRoomTunables {
public:
    static bool IsNewMark();  // whether the card book or the achievements have a "new" badge
    static void CheckNewMark();
};

}
