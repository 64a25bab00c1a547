#pragma once
#include "host/task/routine.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Tells why the server did nothing with some cards. False: there are no words for that code. If another request had
// already used some up, they are gone here, too, by the end.
host::Async<bool> TellCardTrouble(int code);

// Tells that there are too few rhythm points for it, and sells some: then the popup is aborted.
host::Routine OfferRhythmPoints(Ref<Popup> popup);

}
