#pragma once
#include "host/task/routine.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Shows why the server rejected a request for cards. Returns false if there is no message for the code. Cards that no
// longer exist are then also removed from the inventory.
host::Async<bool> ShowCardError(int code);

// Notifies the player that there aren't enough rhythm points, and offers the store. Aborts `popup` if the player
// accepts.
host::Routine OfferRhythmPoints(Ref<Popup> popup);

}
