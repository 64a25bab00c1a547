/*
 * Measures the native chart and sound code with generated charts and sounds. Chart work happens
 * between seq_open and seq_close, and sound work between StartUp and CleanUp. UpdateChart and
 * PlaySounds replace the global PlatformClock::now with a simulated clock, so that playback
 * doesn't depend on the speed of the machine, and put the real clock back at the end.
 */
#include "../../tests/native/chart_builder.h"
#include "../../tests/native/vorbis_writer.h"
#include "native/chart/seq.h"
#include "native/chart/seq_context.h"
#include "native/chart/seq_sequencer.h"
#include "native/platform_clock.h"
#include "native/sound/mina_audio.h"
#include "native/sound/output.h"
#include "support/allocations.h"

#include <benchmark/benchmark.h>

#include <cmath>
#include <filesystem>
#include <fstream>

namespace velmorine {

using benchmark::State;

static std::string WriteTempFile(const std::string& name, const std::string& bytes) {
    const std::string path = std::filesystem::temp_directory_path() / name;
    // The stream is a temporary, so it is closed at the end of this statement and the file is
    // complete when the path is returned.
    std::ofstream(path) << bytes;
    return path;
}

static std::string DenseChart() {  // 5,000 notes in two minutes
    ChartBuilder chart;
    chart.Track(115'200).Text("layout 113");
    // The last note is at 4999 * 23 = 114,977, just before 115,200. The second value runs 0, 5,
    // 10, 2, 7 and so on through all 13 values before it repeats. Every seventh note gets 11 or 12
    // in turn as its third value: 11 for i = 0, 12 for i = 7, 11 for i = 14.
    for (int i = 0; i < 5000; ++i) chart.Note(i * 23, i * 5 % 13, i % 7 == 0 ? 11 + i % 2 : 0);
    return chart.Bytes();
}

static void OpenChart(State& state) {
    seq::seq_open(2, 2, 2);
    const std::string path = WriteTempFile("dense.seq", DenseChart());
    // Reused by all iterations without closing it in between, so replacing the previous chart is
    // part of the measured time.
    SeqContext context;
    for (auto _ : state)
        if (!context.OpenFromUri(path)) state.SkipWithError("can't open the chart");
    state.counters["events"] = context.Info() ? context.Info()->eventCount : 0;
    context.Close();
    seq::seq_close();
}
BENCHMARK(OpenChart)->Unit(benchmark::kMillisecond);

static void UpdateChart(State& state) {  // with about 200 events in view
    seq::seq_open(2, 2, 2);
    // Each call moves the clock on by one microsecond, so simulated time depends on how often the
    // clock is read, not on how long the code takes.
    const auto realClock = std::exchange(PlatformClock::now, [now = 0.0]() mutable { return now += 1e-6; });
    SeqContext context;
    SeqSequencer sequencer;
    if (!context.OpenFromMemory(DenseChart()) || !sequencer.Open(context, 50'000, 256)) return;
    sequencer.Play();
    const long allocationCountBefore = allocationCount;
    for (auto _ : state) {
        sequencer.Update();
        benchmark::DoNotOptimize(sequencer.Measure01() + sequencer.Beat01());
        // The range moves along with the current tick. At one note per 23 ticks, 4,800 ticks hold
        // about 208 notes.
        sequencer.ViewEvent(0, sequencer.Tick() + 4800, false, 50'000 / 23);
    }
    state.counters["allocations"] = static_cast<double>(allocationCount - allocationCountBefore);
    state.counters["inView"] = static_cast<double>(sequencer.ViewEventList.size());
    PlatformClock::now = realClock;
    // Closes in the reverse order of opening, because the sequencer was opened on the context.
    sequencer.Close(), context.Close(), seq::seq_close();
}
BENCHMARK(UpdateChart);

// Plays 32 sounds at once for one second of simulated time. The result shows the CPU load: 50 ms means 5% of a core.
static void PlaySounds(State& state, bool isStreaming) {
    double now = 0;
    // This clock reads the local variable `now`, so the real clock must be back in place before
    // the function returns.
    const auto realClock = std::exchange(PlatformClock::now, [&] { return now; });
    Output::testSink = [](auto frames) { benchmark::DoNotOptimize(frames.data()); };
    MinaAudio::StartUp(nullptr, nullptr, nullptr);
    const std::string path =
        WriteTempFile("chords.a.bytes", WriteVorbis(10, [](double sec) {  // four chords per second
                          double sum = 0;
                          for (const int hertz : {110, 220, 277, 330, 880, 3520})
                              sum += std::sin(sec * hertz * 2 * M_PI);
                          // fmod restarts the fading every 0.25 seconds. The six sine waves add up
                          // to at most 6, so dividing by 12 keeps the samples between -0.5 and
                          // 0.5.
                          return static_cast<float>(sum / 12 * std::exp(-8 * std::fmod(sec, 0.25)));
                      }));
    std::vector<std::unique_ptr<MinaAudio>> sounds;
    for (int i = 0; i < 32; ++i) {
        // Streaming opens a separate sound for each of the 32 plays. Otherwise one sound is opened
        // and back() plays that same one 32 times.
        if (i == 0 || isStreaming) sounds.push_back(MinaAudio::OpenOneshot(path, isStreaming));
        sounds.back()->Play(0.1f, 0.5, static_cast<float>(i) / 5, true);
    }
    for (auto _ : state)
        for (int frame = 0; frame < 60; ++frame) now += 1 / 60.0, MinaAudio::Update();
    // Shows how many sounds are still playing after the loop, as a check that the load was real.
    state.counters["sounds"] = MinaAudio::GetPlayCount();
    // Releases the sounds while the audio system is still running.
    sounds.clear();
    MinaAudio::CleanUp();
    Output::testSink = nullptr;
    PlatformClock::now = realClock;
}
BENCHMARK_CAPTURE(PlaySounds, decoded, false)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(PlaySounds, streams, true)->Unit(benchmark::kMillisecond);

// Measures how long it takes to start a short sound effect, such as a button click.
static void StartSoundEffect(State& state) {
    MinaAudio::StartUp(nullptr, nullptr, nullptr);
    const std::string path = WriteTempFile("click.a.bytes", WriteVorbis(0.2, [](double sec) {
                                               // After 0.2 seconds the factor is exp(-6), or about
                                               // 0.002, so the sound has almost faded out when it
                                               // ends.
                                               return static_cast<float>(std::sin(sec * 5000) * std::exp(-30 * sec));
                                           }));
    for (auto _ : state) {
        MinaAudio::OpenAndPlayOneshotStreaming(path, 0.5, 0.5, 0);
        state.PauseTiming();
        // Stops the sound outside the measured time, so that sounds don't pile up and slow down
        // later iterations.
        MinaAudio::StopOneshotPlayings();
        state.ResumeTiming();
    }
    MinaAudio::CleanUp();
}
BENCHMARK(StartSoundEffect)->Unit(benchmark::kMillisecond);

}

BENCHMARK_MAIN();
