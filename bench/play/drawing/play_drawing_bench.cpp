#include "host/draw/window.h"
#include "host/engine.h"
#include "host/layout/layout.h"
#include "host/register.h"
#include "native/chart/seq.h"
#include "native/chart/seq_context.h"
#include "play/drawing/ingame_renderer.h"
#include "play/rules/auto_player.h"
#include "support/allocations.h"
#include "support/dense_chart.h"
#include "widgets/register.h"

#include <benchmark/benchmark.h>

#include <chrono>

namespace velmorine {

using Clock = std::chrono::steady_clock;

// Everything on: five cards whose skills fire all the time, and the highest fever most of the time.
static PlaySetup FullSetup() {
    PlaySetup setup{.difficulty = Difficult::HARD, .missionValue = 1'000'000, .isCollectEvent = true};
    setup.switches.IsLogin = true;
    for (int i = 0; i < kUnitSize; ++i) {
        SkillData row;
        row.skillEffectType = static_cast<SkillType>(i % 4);
        row.activatePeriod = 3, row.activatePercent = 99, row.activateDuration = static_cast<int16_t>(4 + i);
        setup.cards[i] = IngameCard{.Score = 1000, .Energy = 1000, .skill = SkillDataWrapper::Data(row)};
        setup.cards[i]->artist = static_cast<int16_t>(i);
    }
    return setup;
}

// A frame of the play: its rules, the placing of all that is seen, and the mesh that the graphics card is given.
static void PlayFrame(benchmark::State& state) {
    host::Scene scene;
    host::Canvas canvas;
    SeqContext context;
    if (!context.OpenFromMemory(DenseChart(1))) return state.SkipWithError("the chart does not open");
    auto* renderer = scene.root.Adopt(host::Load("play/renderer")).Get<IngameRenderer>();
    if (!renderer) return state.SkipWithError("the layout does not load");
    PlaySession session(FullSetup(), context, renderer->Field, *renderer);
    std::vector<float> times;
    times.reserve(1'000'000);
    constexpr float frame = 1 / 60.f;
    const auto end = static_cast<float>(context.Info()->secLength);
    std::optional<AutoPlayer> fingers;
    float sec = end;
    long inFrames = 0;
    size_t quads = 0;
    for (auto _ : state) {
        if (sec >= end) session.Reset(), renderer->Load(session), fingers.emplace(session, 0.02f), sec = 0;
        const auto clock = PlayClock::At(context, sec += frame, frame);
        const auto touches = fingers->Play(clock);
        const long before = allocations;
        const auto start = Clock::now();
        session.Update(clock, touches), renderer->EndRender(session, clock);
        scene.Frame(frame, [&] { canvas.Draw(scene.root, host::kReferenceSize); });
        const std::chrono::duration<float, std::micro> time = Clock::now() - start;
        if (times.size() > 2 * end / frame) inFrames += allocations - before;  // by then all has got its size
        state.SetIterationTime(time.count() / 1e6);
        times.push_back(time.count());
        quads = std::max(quads, canvas.batcher.quads());
    }
    std::ranges::sort(times);
    state.counters["median_us"] = times[times.size() / 2];
    state.counters["worst_in_100_us"] = times[times.size() * 99 / 100];
    state.counters["worst_us"] = times.back();
    state.counters["allocations"] = static_cast<double>(inFrames);
    state.counters["quads"] = static_cast<double>(quads);
}
BENCHMARK(PlayFrame)->UseManualTime()->Iterations(15'000)->Unit(benchmark::kMicrosecond);

}

int main(int count, char** words) {
    const velmorine::host::Window window(velmorine::host::kReferenceSize, velmorine::host::Window::Unseen);
    velmorine::host::RegisterHost(), velmorine::RegisterWidgets(), velmorine::RegisterPlayDrawing();
    velmorine::seq::seq_open(1, 1, 1);
    benchmark::Initialize(&count, words);
    benchmark::RunSpecifiedBenchmarks();
}
