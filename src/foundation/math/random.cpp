#include "foundation/math/random.h"

#include <mutex>
#include <random>
#include <stdexcept>

namespace velmorine::SystemExtension {
namespace {

struct Generator {
    std::mt19937 source{std::random_device{}()};
    std::mutex lock;  // only used by the thread-safe generator
};
Generator& Common() {
    static Generator generator;
    return generator;
}
Generator& Safe() {
    static Generator generator;
    return generator;
}

int Range(std::mt19937& source, int min, int max) {
    if (min > max) throw std::out_of_range("random range: min is greater than max");
    return min == max ? min : std::uniform_int_distribution(min, max - 1)(source);
}
double Value(std::mt19937& source) { return source() / 4294967296.0; }

}

void RandomSeed(int seed) { Common().source.seed(seed); }
int RandomRange(int min, int max) { return Range(Common().source, min, max); }
double RandomValue() { return Value(Common().source); }

void RandomSeedSafe(int seed) {
    std::lock_guard lock(Safe().lock);
    Safe().source.seed(seed);
}
int RandomRangeSafe(int min, int max) {
    std::lock_guard lock(Safe().lock);
    return Range(Safe().source, min, max);
}
double RandomValueSafe() {
    std::lock_guard lock(Safe().lock);
    return Value(Safe().source);
}

}
