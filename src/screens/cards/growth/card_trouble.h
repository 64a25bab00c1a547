#pragma once
#include "host/task/routine.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Shows why the server rejected a card request. Returns false if there is no message for `code`. If a card no longer
// exists, also removes it from the inventory.
host::Async<bool> ShowCardError(int code);

// Tells the player that they don't have enough rhythm points, a currency of the game, and offers to open the store. If
// they accept, aborts `popup`.
host::Routine OfferRhythmPoints(Ref<Popup> popup);

}
