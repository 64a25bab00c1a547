/*
 * Sets how often the chat in a room refreshes.
 */
#pragma once

namespace velmorine {

struct MyRoomTunables {
    static inline float ChatRefreshTime = 1.5f;  // seconds
};

}
