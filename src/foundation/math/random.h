#pragma once

// The game's two random number generators, one of them thread-safe. Both start with a random seed.
namespace velmorine::SystemExtension {

void RandomSeed(int seed);
int RandomRange(int min, int max);  // excludes max, unless it equals min; throws std::out_of_range if min > max
double RandomValue();               // in the range [0, 1)

// Thread-safe versions, with their own generator.
void RandomSeedSafe(int seed);
int RandomRangeSafe(int min, int max);
double RandomValueSafe();

}
