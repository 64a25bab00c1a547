/*
 * Lets callers run RegisterMyRoom() without including the room's screens.
 */
#pragma once

namespace velmorine {

void RegisterMyRoom();

}
