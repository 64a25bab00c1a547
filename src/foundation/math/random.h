#pragma once

// The game's two random number generators. Both start with a random seed. The same seed gives the same sequence.
namespace velmorine::SystemExtension {

void RandomSeed(int seed);
int RandomRange(int min, int max);  // excludes max, unless it equals min; throws std::out_of_range if min > max
double RandomValue();               // at least 0 and less than 1

// Thread-safe versions, with their own generator.
void RandomSeedSafe(int seed);
int RandomRangeSafe(int min, int max);
double RandomValueSafe();

}
