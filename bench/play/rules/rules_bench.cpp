/*
 * Measures the game rules on their own, without drawing. Each iteration moves the song on by 1/60
 * of a second, gets touches from the auto player, and times only the session's update. When the
 * song ends, a new session and a new auto player start it again. The collected frame times also
 * give the median and the worst cases, which an average would hide.
 */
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

// Each iteration plays one frame of a song.
static void PlayFrame(benchmark::State& state) {
    seq::seq_open(1, 1, 1);
    {
        // The inner block makes sure that the session and the chart are destroyed before
        // seq_close() is called.
        SeqContext context;
        // A plain PlayView takes the renderer's place, so no drawing is included.
        PlayView view;
        if (!context.OpenFromMemory(DenseChart(2))) return state.SkipWithError("can't open the chart");
        std::optional<PlaySession> session;
        std::optional<AutoPlayer> autoPlayer;
        std::vector<float> frameTimes;
        frameTimes.reserve(10'000'000);
        constexpr float frameSec = 1 / 60.f;
        const auto endSec = static_cast<float>(context.Info()->secLength);
        // Starts at the end of the song, so the first iteration creates the session and the auto
        // player.
        float sec = endSec;
        long measuredAllocationCount = 0;
        size_t maxNoteCount = 0;
        for (auto _ : state) {
            if (sec >= endSec) {
                session.emplace(PlaySetup{.difficulty = Difficult::HARD}, context, PlayField(), view);
                // The auto player is made from the session, so it must be replaced whenever the
                // session is.
                autoPlayer.emplace(*session, 0.03f);
                sec = 0;
            }
            const auto clock = PlayClock::At(context, sec += frameSec, frameSec);
            const auto touches = autoPlayer->Play(clock);
            const long allocationCountBefore = allocationCount;
            const auto startTime = Clock::now();
            session->Update(clock, touches);
            const std::chrono::duration<float, std::micro> frameTime = Clock::now() - startTime;
            measuredAllocationCount += allocationCount - allocationCountBefore;
            state.SetIterationTime(frameTime.count() / 1e6);
            // Never grows beyond the reserved size. Further frames would be left out of the sorted
            // values, but would still count towards the reported time.
            if (frameTimes.size() < frameTimes.capacity()) frameTimes.push_back(frameTime.count());
            maxNoteCount = std::max(maxNoteCount, session->VisibleNotes().size());
        }
        std::ranges::sort(frameTimes);
        state.counters["median_us"] = frameTimes[frameTimes.size() / 2];
        // With 30,000 frames, this is index 29,700, so 300 frames took at least this long.
        state.counters["worst_in_100_us"] = frameTimes[frameTimes.size() * 99 / 100];
        state.counters["worst_us"] = frameTimes.back();
        state.counters["allocations"] = static_cast<double>(measuredAllocationCount);
        state.counters["notes_in_view"] = static_cast<double>(maxNoteCount);
    }
    seq::seq_close();
}
// 30,000 frames are 500 seconds of play at 60 frames per second.
BENCHMARK(PlayFrame)->UseManualTime()->Iterations(30'000)->Unit(benchmark::kMicrosecond);

}

BENCHMARK_MAIN();
