#pragma once

namespace velmorine {

// The player's room, with his card book and achievements.
class MyRoomControl {
public:
    static bool IsNewMark();  // of either
    static void CheckNewMark();
};

}
