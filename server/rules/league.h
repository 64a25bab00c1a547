#pragma once
#include "music.h"

namespace velmorine::server {

void NoteLeague(Visit& visit, const Played& play, int unitNo);  // counts a finished song for the current week
void DeliverLeaguePrizes(Visit& visit);                         // sends rewards that weren't collected in time

}
