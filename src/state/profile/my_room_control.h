#pragma once
#include "basic/tunables/my_room.h"

namespace velmorine {

// The player's room, with his card book and achievements.
class MyRoomControl : public MyRoomTunables {
public:
    static bool IsNewMark();  // one of them has the mark in the room, too: who follows it finds what is new
    static void CheckNewMark();
};

}
