#pragma once
#include "basic/tunables/my_room.h"

namespace velmorine {

// The player's room, with his card book and achievements.
class MyRoomControl : public MyRoomTunables {
public:
    static bool IsNewMark();  // of either
    static void CheckNewMark();
};

}
