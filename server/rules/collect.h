#pragma once
#include "rules.h"

namespace velmorine::server {

// What a play has brought for the collect event. Refuses more than it can have held.
void CollectItems(Visit& visit, Difficult difficulty, int items);

}
