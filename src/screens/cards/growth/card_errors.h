#pragma once
#include "host/task/routine.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Tells the player why the server has rejected a card request. Returns false if there is no message for `responseCode`.
// If a card no longer exists on the server, also removes it from the inventory.
host::Async<bool> TryShowCardError(int responseCode);

// Tells the player that they don't have enough rhythm points (a currency). If they click OK, opens the store and closes
// `popup`.
host::Routine OfferRhythmPoints(Ref<Popup> popup);

}
