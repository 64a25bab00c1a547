#pragma once

// The game's two sources of chance. Each is seeded from the clock; the same seed gives the same sequence.
namespace velmorine::SystemExtension {

void RandomSeed(int seed);
int RandomRange(int min, int max);  // max is not among the results, unless it is min; std::out_of_range if min > max
double RandomValue();               // from 0, below 1

// For any thread.
void RandomSeedSafe(int seed);
int RandomRangeSafe(int min, int max);
double RandomValueSafe();

}
