#pragma once
#include "shell/answer.h"

namespace velmorine {

// What the demo's plays bring. Who has no server plays all the same, for the fun of it.
struct DemoRewards {
    static Answer<int> Begin();       // a play of what is chosen: 1000, or why it brings nothing
    static host::Routine Complete();  // the last play, and shows what it has brought; a newcomer is given more
};

}
