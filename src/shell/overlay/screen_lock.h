#pragma once
#include "foundation/event/broadcast_tunnel.h"

namespace velmorine {

// Notifies listeners when Fade, LoadingIndicator or Wait starts (true) or stops (false) covering the screen, and when
// SceneControl hides (true) or shows (false) the scene. The key is the SCREEN_LOCK constant of the class.
using ScreenLock = BroadcastTunnel<int, bool>;

}
