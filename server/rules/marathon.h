#pragma once
#include "music.h"
#include "records/entity/rewards.h"

namespace velmorine::server {

// Gives the player the tickets that he has in the marathon of now.
void TakeUpMarathon(Visit& visit);

void DeliverMarathonPrizes(Visit& visit);  // of one that is over, if nobody took them in time

// A play that has ended, for the marathon if one runs: what it has brought there.
std::optional<MarathonEventParameters> NoteMarathon(Visit& visit, const Played& play);

}
