#include "foundation/math/random.h"

#include <mutex>
#include <random>
#include <stdexcept>

namespace velmorine::SystemExtension {
namespace {

struct Generator {
    std::mt19937 engine{std::random_device{}()};
    std::mutex mutex;  // only used by the functions whose names end in "Safe"
};
Generator& MainGenerator() {
    static Generator generator;
    return generator;
}
Generator& ThreadSafeGenerator() {
    static Generator generator;
    return generator;
}

int NextInRange(std::mt19937& engine, int min, int max) {
    if (min > max) throw std::out_of_range("random range: min is greater than max");
    return min == max ? min : std::uniform_int_distribution(min, max - 1)(engine);
}
double NextFraction(std::mt19937& engine) { return engine() / 4294967296.0; }

}

void RandomSeed(int seed) { MainGenerator().engine.seed(seed); }
int RandomRange(int min, int max) { return NextInRange(MainGenerator().engine, min, max); }
double RandomValue() { return NextFraction(MainGenerator().engine); }

void RandomSeedSafe(int seed) {
    std::lock_guard lock(ThreadSafeGenerator().mutex);
    ThreadSafeGenerator().engine.seed(seed);
}
int RandomRangeSafe(int min, int max) {
    std::lock_guard lock(ThreadSafeGenerator().mutex);
    return NextInRange(ThreadSafeGenerator().engine, min, max);
}
double RandomValueSafe() {
    std::lock_guard lock(ThreadSafeGenerator().mutex);
    return NextFraction(ThreadSafeGenerator().engine);
}

}
