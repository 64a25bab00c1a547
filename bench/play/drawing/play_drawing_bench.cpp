/*
 * Measures frames of the play screen with an automatic player, once up to the finished mesh and
 * once including the pixels. SongLoop holds everything a song needs: SimulatePlayer prepares the
 * clock and touches, and AdvanceFrame then uses them, so they must be called in this order for
 * each frame. Both benchmarks report their own times, which keeps the simulated player out of the
 * results. The main function creates the window and registers the components before any benchmark
 * runs.
 */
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

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <chrono>
#include <ctime>

namespace velmorine {

using Clock = std::chrono::steady_clock;
// Lives in a global so that main can create it before the benchmarks and destroy it before static
// objects are cleaned up.
static std::optional<host::Window> window;

// A demanding setup: five cards whose skills are active most of the time.
static PlaySetup DemandingSetup() {
    PlaySetup setup{.difficulty = Difficult::HARD, .missionValue = 1'000'000, .isCollectEvent = true};
    setup.flags.IsLogin = true;
    for (int i = 0; i < kCardsPerUnit; ++i) {
        SkillData skillData;
        // Across the five cards, the types run 0, 1, 2, 3, 0 and the durations 4, 5, 6, 7, 8, so
        // several kinds of skill are in play together.
        skillData.skillEffectType = static_cast<SkillType>(i % 4);
        skillData.activatePeriod = 3, skillData.activatePercent = 99,
        skillData.activateDuration = static_cast<int16_t>(4 + i);
        setup.cards[i] = IngameCard{.Score = 1000, .Energy = 1000, .skill = SkillDataWrapper::Data(skillData)};
        setup.cards[i]->artist = static_cast<int16_t>(i);
    }
    return setup;
}

// Loops a song that keeps all lanes busy.
struct SongLoop {
    host::Scene scene;
    host::Canvas canvas;
    SeqContext context;
    // Points to a component inside the scene, which owns it.
    IngameRenderer* renderer = nullptr;
    // The order of these members matters, because they are destroyed in reverse. The auto player
    // goes before the session it was made from, and the session before the chart and the scene.
    std::optional<PlaySession> session;
    std::optional<AutoPlayer> autoPlayer;
    PlayClock clock;
    std::span<const PlayTouch> touches;
    float sec = 0, endSec = 0;

    // Must return true before the other methods are used. It returns false if the chart can't be
    // opened or the layout has no renderer.
    bool Open() {
        if (!context.OpenFromMemory(DenseChart(1))) return false;
        renderer = scene.root.AddChild(host::LoadLayout("play/renderer")).Get<IngameRenderer>();
        if (!renderer) return false;
        session.emplace(DemandingSetup(), context, renderer->Field, *renderer);
        // Starting at the end of the song makes the first SimulatePlayer call take the restart
        // path, which loads the renderer and creates the auto player.
        endSec = sec = static_cast<float>(context.Info()->secLength);
        return true;
    }
    void SimulatePlayer() {  // not included in the measured time
        // The session is reset first, because the renderer and the new auto player are both set up
        // from it.
        if (sec >= endSec) session->Reset(), renderer->Load(*session), autoPlayer.emplace(*session, 0.02f), sec = 0;
        // The time moves on before it is used, so the first frame of a song is at 1/60 of a
        // second, not at 0.
        clock = PlayClock::At(context, sec += kFrameSec, kFrameSec);
        touches = autoPlayer->Play(clock);
    }
    void AdvanceFrame(host::Vec2 windowSize) {
        // The rules must run before EndRender, which takes the updated session, and the scene is
        // drawn last, so each frame shows its own state.
        session->Update(clock, touches), renderer->EndRender(*session, clock);
        scene.RunFrame(kFrameSec, [&] { canvas.Draw(scene.root, windowSize); });
    }
    // A fixed step plays the same frames on any machine, however long each one takes.
    static constexpr float kFrameSec = 1 / 60.f;
};

// Measures how long a frame takes without drawing its pixels: applying the rules, positioning all visible objects, and
// building the mesh.
static void PlayFrame(benchmark::State& state) {
    SongLoop songLoop;
    if (!songLoop.Open()) return state.SkipWithError("can't open the chart or the layout");
    std::vector<float> frameTimes;
    // Reserves far more than the 15,000 entries needed, so the vector never has to move its
    // contents between frames.
    frameTimes.reserve(1'000'000);
    long measuredAllocationCount = 0;
    size_t maxQuadCount = 0;
    for (auto _ : state) {
        songLoop.SimulatePlayer();
        // Read after SimulatePlayer, so allocations by the auto player aren't counted.
        const long allocationCountBefore = allocationCount;
        const auto startTime = Clock::now();
        songLoop.AdvanceFrame(host::kReferenceSize);
        const std::chrono::duration<float, std::micro> frameTime = Clock::now() - startTime;
        // Ignore allocations during the first two runs of the song, because buffers are still growing.
        if (frameTimes.size() > 2 * songLoop.endSec / songLoop.kFrameSec)
            measuredAllocationCount += allocationCount - allocationCountBefore;
        // Converts microseconds to the seconds expected here: 500 becomes 0.0005.
        state.SetIterationTime(frameTime.count() / 1e6);
        frameTimes.push_back(frameTime.count());
        maxQuadCount = std::max(maxQuadCount, songLoop.canvas.batcher.quadCount());
    }
    // Sorting turns positions into ranks. With 15,000 frames, the median is at index 7,500, and 1%
    // of the frames are at or above index 14,850.
    std::ranges::sort(frameTimes);
    state.counters["median_us"] = frameTimes[frameTimes.size() / 2];
    state.counters["worst_in_100_us"] = frameTimes[frameTimes.size() * 99 / 100];
    state.counters["worst_us"] = frameTimes.back();
    state.counters["allocations"] = static_cast<double>(measuredAllocationCount);
    state.counters["quads"] = static_cast<double>(maxQuadCount);
}
// At 60 frames per second, 15,000 frames are 250 seconds of play. The fixed count keeps the worst
// values comparable between runs.
BENCHMARK(PlayFrame)->UseManualTime()->Iterations(15'000)->Unit(benchmark::kMicrosecond);

// Like PlayFrame, but also draws the pixels. Measures 180 frames spread over the whole song.
static void PlayAndDrawFrame(benchmark::State& state) {
    const host::Vec2 windowSize{static_cast<float>(state.range(0)), static_cast<float>(state.range(1))};
    SongLoop songLoop;
    if (!songLoop.Open()) return state.SkipWithError("can't open the chart or the layout");
    std::vector<float> frameTimes;
    size_t totalDrawCallCount = 0;
    double cpuMilliseconds = 0;
    for (auto _ : state) {
        // Each iteration plays 20 frames and measures only the last. The 180 iterations therefore
        // cover 3,600 frames, or 60 seconds of song time.
        for (int skippedFrameCount = 0; skippedFrameCount < 19; ++skippedFrameCount)
            songLoop.SimulatePlayer(), songLoop.AdvanceFrame(windowSize);
        songLoop.SimulatePlayer();
        const auto startTime = Clock::now();
        const auto cpuStart = std::clock();
        songLoop.AdvanceFrame(windowSize);
        // glFinish waits until the GPU is done. Without it, the time would end when the commands
        // are merely queued.
        host::Texture::FreeDestroyed(), songLoop.canvas.batcher.End(), glFinish();
        frameTimes.push_back(std::chrono::duration<float, std::milli>(Clock::now() - startTime).count());
        state.SetIterationTime(frameTimes.back() / 1e3);
        cpuMilliseconds += static_cast<double>(std::clock() - cpuStart) / CLOCKS_PER_SEC * 1e3;
        totalDrawCallCount += songLoop.canvas.batcher.drawCallCount();
    }
    std::ranges::sort(frameTimes);
    state.counters["median_ms"] = frameTimes[frameTimes.size() / 2];
    state.counters["worst_in_100_ms"] = frameTimes[frameTimes.size() * 99 / 100];
    // Average CPU time per frame, summed over all threads. Other running programs affect it less than elapsed time.
    state.counters["all_cores_ms"] = cpuMilliseconds / static_cast<double>(frameTimes.size());
    // An integer division, so the average is rounded down.
    state.counters["drawCalls"] = static_cast<double>(totalDrawCallCount / frameTimes.size());
}
BENCHMARK(PlayAndDrawFrame)
    ->Args({1280, 720})
    ->Args({1920, 1080})
    ->Iterations(180)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

}

// Replaces BENCHMARK_MAIN, because the window must exist and the components must be registered
// before SongLoop loads its layout.
int main(int argc, char** argv) {
    velmorine::window.emplace(velmorine::host::Vec2{1920, 1080}, velmorine::host::Window::Offscreen);
    velmorine::host::RegisterHost(), velmorine::RegisterWidgets(), velmorine::RegisterPlayDrawing();
    velmorine::seq::seq_open(1, 1, 1);
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    velmorine::window.reset();
}
