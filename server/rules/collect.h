#pragma once
#include "rules.h"

namespace velmorine::server {

// What a play has brought for the collect event. Refuses more than it can have held. Returns what the cards add to it,
// so many percent.
int CollectItems(Visit& visit, Difficult difficulty, int items, float percent);

}
