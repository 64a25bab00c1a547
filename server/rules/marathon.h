#pragma once
#include "music.h"
#include "records/entity/rewards.h"

namespace velmorine::server {

// A play that has ended, for the marathon if one runs: what it has brought there.
std::optional<MarathonEventParameters> NoteMarathon(Visit& visit, const Played& play);

}
