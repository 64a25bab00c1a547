#pragma once
#include "music.h"

namespace velmorine::server {

void NoteRankingEvent(Visit& visit, const Played& play);  // a play that has ended

}
