#pragma once
#include "music.h"

namespace velmorine::server {

void NoteLeague(Visit& visit, const Played& play, int unitNo);  // it counts for this week
void DeliverLeaguePrizes(Visit& visit);                         // of weeks whose result nobody is told any more

}
