#pragma once
#include "host/task/routine.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Shows why the server rejected a card request. Returns false if there is no message for `code`. If a card no longer
// exists, also removes it from the inventory.
host::Async<bool> ShowCardError(int code);

// Notifies the player that they lack rhythm points (a currency), and offers to open the store. If they accept, closes
// `popup`.
host::Routine OfferRhythmPoints(Ref<Popup> popup);

}
