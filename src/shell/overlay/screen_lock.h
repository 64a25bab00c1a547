#pragma once
#include "foundation/event/broadcast_tunnel.h"

namespace velmorine {

// Announces who covers the screen, on a channel for each of them: true when it begins.
using ScreenLock = BroadcastTunnel<int, bool>;

}
