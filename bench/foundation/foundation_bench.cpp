#include "foundation/collection/fast_array.h"
#include "foundation/collection/pool_dictionary.h"
#include "foundation/event/broadcast_tunnel.h"
#include "support/allocations.h"

#include <benchmark/benchmark.h>

namespace velmorine {

using benchmark::State;
static constexpr int many = 10'000;

// The array benchmarks also run with std::vector, for comparison. Without KeepInMemory(), the compiler could keep the
// list's fields in registers, which it usually can't do in the game.
template <class List> static void KeepInMemory(List& list) {
    benchmark::DoNotOptimize(&list), benchmark::ClobberMemory();
}

template <class List, auto add> static void Add(State& state) {
    for (auto _ : state) {
        List list;
        KeepInMemory(list);
        for (int i = 0; i < many; ++i) add(list, i);
        KeepInMemory(list);
    }
}
template <class List, auto add, auto clear> static void Refill(State& state) {
    List list;
    for (auto _ : state) {
        clear(list);
        KeepInMemory(list);
        for (int i = 0; i < many; ++i) add(list, i);
    }
}
static constexpr auto toVector = [](auto& list, int i) { list.push_back(i); };
static constexpr auto toArray = [](auto& list, int i) { list.Add(i); };
BENCHMARK(Add<std::vector<int>, toVector>)->Name("Add/vector");
BENCHMARK(Add<FastValueArray<int>, toArray>)->Name("Add/array");
BENCHMARK(Refill<std::vector<int>, toVector, [](auto& list) { list.clear(); }>) -> Name("Refill/vector");
BENCHMARK(Refill<FastValueArray<int>, toArray, [](auto& list) { list.Clear(); }>) -> Name("Refill/array");

static void WalkVector(State& state) {
    std::vector<int> numbers(many, 1);
    for (auto _ : state) {
        benchmark::DoNotOptimize(numbers.data());
        int sum = 0;
        for (int number : numbers) sum += number;
        benchmark::DoNotOptimize(sum);
    }
}
static void WalkPool(State& state) {
    FastValueArray<int> numbers(many, many);
    for (auto _ : state) {
        benchmark::DoNotOptimize(numbers.Pool().data());
        int sum = 0;
        const auto pool = numbers.Pool();
        for (int i = 0; i < numbers.Count(); ++i) sum += pool[i];
        benchmark::DoNotOptimize(sum);
    }
}
static void WalkArray(State& state) {
    FastValueArray<int> numbers(many, many);
    for (auto _ : state) {
        benchmark::DoNotOptimize(numbers.Pool().data());
        int sum = 0;
        for (int number : numbers) sum += number;
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(WalkVector)->Name("Walk/vector");
BENCHMARK(WalkPool)->Name("Walk/pool");
BENCHMARK(WalkArray)->Name("Walk/array");

static void NotifyTenReceivers(State& state) {
    int calls = 0;
    std::vector<Subscription> all;
    for (int i = 0; i < 10; ++i)
        all.push_back(UpdateTunnel::Add("com.corvanthel.update.mark", [&](const Areas&) { ++calls; }));
    const long allocationsBefore = allocations;
    for (auto _ : state) UpdateTunnel::Notify("com.corvanthel.update.mark");
    state.counters["allocations"] =
        benchmark::Counter(allocations - allocationsBefore, benchmark::Counter::kAvgIterations);
    benchmark::DoNotOptimize(calls);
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
        handles.clear();
        cache.UpdateGarbages();
    }
}
BENCHMARK(UseThousandCachedPictures)->Unit(benchmark::kMillisecond);

}

BENCHMARK_MAIN();
