/*
 * Measures score updates, a lookup of one player, the top 100 and the ranks around a player. All
 * four benchmarks work on one Ranking, which is built on first use and keeps its entries on disk
 * in a temporary folder. Writes are enclosed in Begin() and Commit() of the store.
 */
#include "server/leaderboard.h"

#include <benchmark/benchmark.h>

#include <filesystem>

// Benchmarks a leaderboard with 100,000 players and 60 computer-controlled ones.
namespace velmorine::server {
namespace {

constexpr int playerCount = 100'000;

// For example, accounts 1 and 50001 both get 7919 points.
int64_t PointsOf(int64_t account) { return account * 7919 % 50'000; }  // each score is shared by two players

struct Ranking {
    Ranking() {
        store.Begin();
        for (int64_t account = 1; account <= playerCount; ++account)
            leaderboard.Put(account, PointsOf(account), account);
        store.Commit();
    }
    // Runs while `store` is being initialized, so the folder is emptied before the store opens it.
    static std::string ClearFolder(const std::string& folder) {
        std::filesystem::remove_all(folder);
        return folder;
    }
    static std::vector<LeaderboardEntry> ComputerPlayers() {
        std::vector<LeaderboardEntry> entries;
        // The negative numbers -1 to -60 can't collide with the accounts, which start at 1.
        for (int i = 0; i < 60; ++i) entries.push_back({-1 - i, i * 800, i});
        return entries;
    }
    Store store{ClearFolder(std::filesystem::temp_directory_path() / "velmorine_ranked_bench")};
    // Must be declared after `store`, because members are initialized in this order and the
    // leaderboard needs the store.
    Leaderboard leaderboard{store, "event", ComputerPlayers()};
};
Ranking& SharedRanking() {
    static Ranking ranking;
    return ranking;
}

void UpdateScore(benchmark::State& state) {
    int64_t account = 0;
    for (auto _ : state) {
        SharedRanking().store.Begin();
        account = account % playerCount + 1;
        SharedRanking().leaderboard.Put(account, PointsOf(account) + 1, account);
        SharedRanking().store.Commit();
    }
}
void FindLastPlayer(benchmark::State& state) {
    constexpr int64_t lastAccount = 50'000;  // this account has 0 points, so it ranks near the bottom
    for (auto _ : state) benchmark::DoNotOptimize(SharedRanking().leaderboard.Find(lastAccount));
}
void GetTopHundred(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(SharedRanking().leaderboard.TopEntries(100));
}
void GetRanksAroundPlayer(benchmark::State& state) {
    int64_t account = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(
            SharedRanking().leaderboard.EntriesAround(account = account * 31 % playerCount + 1, 50, 50));
}
BENCHMARK(FindLastPlayer)->Unit(benchmark::kMillisecond);
BENCHMARK(GetTopHundred)->Unit(benchmark::kMillisecond);
BENCHMARK(GetRanksAroundPlayer)->Unit(benchmark::kMillisecond);
// Registered last, because it changes the shared scores that the other benchmarks read.
BENCHMARK(UpdateScore)->Unit(benchmark::kMillisecond)->UseRealTime();

}
}
