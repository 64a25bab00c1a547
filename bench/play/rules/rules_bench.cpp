#include "native/chart/seq.h"
#include "native/chart/seq_context.h"
#include "play/rules/auto_player.h"
#include "support/allocations.h"
#include "support/dense_chart.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <optional>

namespace velmorine {

using Clock = std::chrono::steady_clock;

// Each iteration is one frame of a song.
static void PlayFrame(benchmark::State& state) {
    seq::seq_open(1, 1, 1);
    {
        SeqContext context;
        PlayView view;
        if (!context.OpenFromMemory(DenseChart(2))) return state.SkipWithError("can't open the chart");
        std::optional<PlaySession> session;
        std::optional<AutoPlayer> fingers;
        std::vector<float> times;
        times.reserve(10'000'000);
        constexpr float frame = 1 / 60.f;
        const auto end = static_cast<float>(context.Info()->secLength);
        float sec = end;
        long allocated = 0;
        size_t notes = 0;
        for (auto _ : state) {
            if (sec >= end) {
                session.emplace(PlaySetup{.difficulty = Difficult::HARD}, context, PlayField(), view);
                fingers.emplace(*session, 0.03f);
                sec = 0;
            }
            const auto clock = PlayClock::At(context, sec += frame, frame);
            const auto touches = fingers->Play(clock);
            const long allocationsBefore = allocations;
            const auto start = Clock::now();
            session->Update(clock, touches);
            const std::chrono::duration<float, std::micro> time = Clock::now() - start;
            allocated += allocations - allocationsBefore;
            state.SetIterationTime(time.count() / 1e6);
            if (times.size() < times.capacity()) times.push_back(time.count());
            notes = std::max(notes, session->RenderNotes().size());
        }
        std::ranges::sort(times);
        state.counters["median_us"] = times[times.size() / 2];
        state.counters["worst_in_100_us"] = times[times.size() * 99 / 100];
        state.counters["worst_us"] = times.back();
        state.counters["allocations"] = static_cast<double>(allocated);
        state.counters["notes_in_view"] = static_cast<double>(notes);
    }
    seq::seq_close();
}
BENCHMARK(PlayFrame)->UseManualTime()->Iterations(30'000)->Unit(benchmark::kMicrosecond);

}

BENCHMARK_MAIN();
