#pragma once
#include "music.h"

namespace velmorine::server {

bool IsRankingEventOn(int64_t now);
void NoteRankingEvent(Visit& visit, const Played& play);  // a play that has ended

}
