#pragma once

namespace velmorine {

void RegisterChallenges();  // song goals, song rankings, and the weekly league's song

}
