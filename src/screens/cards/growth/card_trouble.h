#pragma once
#include "host/task/routine.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Shows why the server rejected a request that involves cards. Returns false if there is no message for the code. If
// one of the cards no longer exists, also removes it from the inventory.
host::Async<bool> ShowCardError(int code);

// Notifies the player that there aren't enough rhythm points, and offers the store. Aborts `popup` if the player
// accepts.
host::Routine OfferRhythmPoints(Ref<Popup> popup);

}
