#pragma once
#include "music.h"

namespace velmorine::server {

void NoteTitleJack(Visit& visit, const Played& play);  // a play that has ended

}
