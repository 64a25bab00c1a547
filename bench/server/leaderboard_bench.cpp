#include "server/leaderboard.h"

#include <benchmark/benchmark.h>

#include <filesystem>

// Benchmarks a leaderboard with 100,000 players and 60 computer-controlled ones.
namespace velmorine::server {
namespace {

constexpr int playerCount = 100'000;

int64_t PointsOf(int64_t account) { return account * 7919 % 50'000; }  // each score is shared by two players

struct Ranking {
    Ranking() {
        store.Begin();
        for (int64_t account = 1; account <= playerCount; ++account) list.Put(account, PointsOf(account), account);
        store.Commit();
    }
    static std::string Empty(const std::string& folder) {
        std::filesystem::remove_all(folder);
        return folder;
    }
    static std::vector<LeaderboardEntry> Neighbours() {
        std::vector<LeaderboardEntry> all;
        for (int i = 0; i < 60; ++i) all.push_back({-1 - i, i * 800, i});
        return all;
    }
    Store store{Empty(std::filesystem::temp_directory_path() / "velmorine_ranked_bench")};
    Leaderboard list{store, "event", Neighbours()};
};
Ranking& SharedRanking() {
    static Ranking ranking;
    return ranking;
}

void Put(benchmark::State& state) {
    int64_t account = 0;
    for (auto _ : state) {
        SharedRanking().store.Begin();
        account = account % playerCount + 1;
        SharedRanking().list.Put(account, PointsOf(account) + 1, account);
        SharedRanking().store.Commit();
    }
}
void FindLastPlayer(benchmark::State& state) {
    constexpr int64_t last = 50'000;  // this account has 0 points, so it ranks near the bottom
    for (auto _ : state) benchmark::DoNotOptimize(SharedRanking().list.Find(last));
}
void TopHundred(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(SharedRanking().list.Top(100));
}
void AroundPlayer(benchmark::State& state) {
    int64_t account = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(SharedRanking().list.Around(account = account * 31 % playerCount + 1, 50, 50));
}
BENCHMARK(FindLastPlayer)->Unit(benchmark::kMillisecond);
BENCHMARK(TopHundred)->Unit(benchmark::kMillisecond);
BENCHMARK(AroundPlayer)->Unit(benchmark::kMillisecond);
BENCHMARK(Put)->Unit(benchmark::kMillisecond)->UseRealTime();

}
}
