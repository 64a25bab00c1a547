/*
 * Measures how long a table of 10,000 rows takes to go from JSON text to an open Storage, and how
 * long one lookup in it takes. MusicTableJson() builds the text before the timed loops start.
 * ParseJsonOnly gives the baseline for OpenTable, and FindRow opens the table once, so that only
 * Find() is timed.
 */
#include "records/asset/music.h"
#include "records/read_rows.h"
#include "records/storage/storage.h"

#include <benchmark/benchmark.h>
#include <nlohmann/json.hpp>

namespace velmorine::network {

static std::string MusicTableJson() {
    std::vector<MusicData> rows(10000);
    for (int i = 0; i < 10000; ++i) {
        MusicData& song = rows[i];
        song.code = i, song.index = i, song.album = i / 10, song.localeName = 40000000 + i;
        song.sound = song.image = song.seqEasy = song.seqNormal = song.seqHard = std::to_string(100000 + i);
        song.releaseAt = 1546268400000, song.analyticsData = "a song with a longer name", song.videoList = "1, 2, 3";
    }
    return WriteJson(ValueOf(rows)).dump();
}

static void ParseJsonOnly(benchmark::State& state) {  // for comparison: OpenTable should take at most 1.5 times as long
    const std::string text = MusicTableJson();
    for (auto _ : state) benchmark::DoNotOptimize(nlohmann::json::parse(text));
}
static void OpenTable(benchmark::State& state) {
    const std::string text = MusicTableJson();
    for (auto _ : state) Storage<int16_t, MusicData>::Open(*ReadRows<MusicData>("musicdata", text), "Asset");
}
BENCHMARK(ParseJsonOnly)->Unit(benchmark::kMillisecond);
BENCHMARK(OpenTable)->Unit(benchmark::kMillisecond);

static void FindRow(benchmark::State& state) {
    Storage<int16_t, MusicData>::Open(*ReadRows<MusicData>("musicdata", MusicTableJson()));
    int16_t code = 0;
    // 7 and 10000 share no factor, so the codes 7, 14, ... 9996, 3, ... reach every row before one
    // repeats.
    for (auto _ : state) benchmark::DoNotOptimize(Storage<int16_t, MusicData>::Find(code = (code + 7) % 10000));
}
BENCHMARK(FindRow);

}

BENCHMARK_MAIN();
