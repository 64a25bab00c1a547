/*
 * Measures the basic containers and the event tunnel: filling and walking arrays, notifying
 * receivers, and taking cached entries in use and releasing them again. The array benchmarks run
 * the same loop over different containers, so a difference in time comes from the container.
 * Results pass through DoNotOptimize where the compiler could otherwise drop the work.
 */
#include "foundation/collection/fast_array.h"
#include "foundation/collection/pool_dictionary.h"
#include "foundation/event/broadcast_tunnel.h"
#include "support/allocations.h"

#include <benchmark/benchmark.h>

namespace velmorine {

using benchmark::State;
static constexpr int itemCount = 10'000;

// Makes the compiler keep the list's fields in memory, as it usually has to in the game. Otherwise it could hold them
// in registers.
template <class List> static void KeepInMemory(List& list) {
    // Both calls are needed: the first makes the list's address known outside the function, and
    // the second makes the compiler assume that memory reachable this way was read and changed.
    benchmark::DoNotOptimize(&list), benchmark::ClobberMemory();
}

// Creates the list anew in each iteration, so the time includes growing from empty and freeing the
// memory. `add` is a template argument, which lets the compiler inline it.
template <class List, auto add> static void Add(State& state) {
    for (auto _ : state) {
        List list;
        KeepInMemory(list);
        for (int i = 0; i < itemCount; ++i) add(list, i);
        KeepInMemory(list);
    }
}
// Keeps one list for all iterations. Clearing a std::vector keeps its capacity, so after the first
// iteration the vector case measures adding without growth.
template <class List, auto add, auto clear> static void Refill(State& state) {
    List list;
    for (auto _ : state) {
        clear(list);
        KeepInMemory(list);
        for (int i = 0; i < itemCount; ++i) add(list, i);
    }
}
static constexpr auto addToVector = [](auto& list, int i) { list.push_back(i); };
static constexpr auto addToArray = [](auto& list, int i) { list.Add(i); };
// The array benchmarks also run with std::vector for comparison.
BENCHMARK(Add<std::vector<int>, addToVector>)->Name("Add/vector");
BENCHMARK(Add<FastValueArray<int>, addToArray>)->Name("Add/array");
BENCHMARK(Refill<std::vector<int>, addToVector, [](auto& list) { list.clear(); }>) -> Name("Refill/vector");
BENCHMARK(Refill<FastValueArray<int>, addToArray, [](auto& list) { list.Clear(); }>) -> Name("Refill/array");

static void IterateVector(State& state) {
    std::vector<int> numbers(itemCount, 1);
    for (auto _ : state) {
        // Without this, the compiler could compute the sum once before the loop, because nothing
        // changes the numbers.
        benchmark::DoNotOptimize(numbers.data());
        int sum = 0;
        for (int number : numbers) sum += number;
        benchmark::DoNotOptimize(sum);
    }
}
static void IteratePool(State& state) {
    FastValueArray<int> numbers(itemCount, itemCount);
    for (auto _ : state) {
        benchmark::DoNotOptimize(numbers.Pool().data());
        int sum = 0;
        // Fetches the pool once and indexes it directly, whereas IterateArray goes through the
        // array's iterators.
        const auto pool = numbers.Pool();
        for (int i = 0; i < numbers.Count(); ++i) sum += pool[i];
        benchmark::DoNotOptimize(sum);
    }
}
static void IterateArray(State& state) {
    FastValueArray<int> numbers(itemCount, itemCount);
    for (auto _ : state) {
        benchmark::DoNotOptimize(numbers.Pool().data());
        int sum = 0;
        for (int number : numbers) sum += number;
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(IterateVector)->Name("Iterate/vector");
BENCHMARK(IteratePool)->Name("Iterate/pool");
BENCHMARK(IterateArray)->Name("Iterate/array");

static void NotifyTenReceivers(State& state) {
    int callCount = 0;
    // Declared after callCount, so the subscriptions are destroyed first, while the counter that
    // their receivers refer to still exists.
    std::vector<Subscription> subscriptions;
    for (int i = 0; i < 10; ++i)
        subscriptions.push_back(
            UpdateTunnel::Add("com.corvanthel.update.mark", [&](const MenuNames&) { ++callCount; }));
    const long allocationCountBefore = allocationCount;
    for (auto _ : state) UpdateTunnel::Notify("com.corvanthel.update.mark");
    // kAvgIterations divides by the number of iterations, so the counter shows allocations per
    // Notify call: 20 allocations in 10 iterations are shown as 2.
    state.counters["allocations"] =
        benchmark::Counter(allocationCount - allocationCountBefore, benchmark::Counter::kAvgIterations);
    benchmark::DoNotOptimize(callCount);
}
BENCHMARK(NotifyTenReceivers);

static void UseThousandCachedPictures(State& state) {
    using Cache = PoolDictionary<std::string, int>;
    Cache cache(1024, 0);
    std::vector<std::string> urls;
    for (int i = 0; i < 1000; ++i) urls.push_back("https://content.example.org/picture/" + std::to_string(i));
    for (auto& url : urls) cache.Add(url, 0, 0, false);
    for (auto _ : state) {
        std::vector<PoolDictionaryAutoObj<std::string, int>> handles(urls.size());
        for (size_t i = 0; i < urls.size(); ++i) handles[i].Commit(urls[i], cache);
        // The handles must be released before UpdateGarbages, so that the update runs with none of
        // this iteration's handles left.
        handles.clear();
        cache.UpdateGarbages();
    }
}
BENCHMARK(UseThousandCachedPictures)->Unit(benchmark::kMillisecond);

}

BENCHMARK_MAIN();
