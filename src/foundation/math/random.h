#pragma once

// Random numbers. Only the functions whose names end in "Safe" can be called on any thread.
namespace velmorine::SystemExtension {

void RandomSeed(int seed);
int RandomRange(int min, int max);  // returns a number from `min` to `max` - 1, or `min` if both are equal
double RandomValue();               // returns a number from 0 up to, but not including, 1

void RandomSeedSafe(int seed);
int RandomRangeSafe(int min, int max);
double RandomValueSafe();

}
