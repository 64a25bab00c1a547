#pragma once
#include "foundation/event/broadcast_tunnel.h"

namespace velmorine {

// Reports whether the screen is covered: true when that begins. The key is the SCREEN_LOCK of what covers it.
using ScreenLock = BroadcastTunnel<int, bool>;

}
