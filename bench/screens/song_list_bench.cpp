/*
 * Measures the time and the memory allocations of one frame while the song wheel turns. The
 * benchmark fills a vector of songs, loads the wheel from its layout and hands it a function that
 * looks up songs by index. main() registers the component types first, because the layout is
 * loaded inside the benchmark.
 */
#include "engine_ext/widgets/register.h"
#include "host/draw/window.h"
#include "host/layout/layout.h"
#include "host/register.h"
#include "screens/cards/inventory/register.h"
#include "screens/music/select/select_music_list_view.h"
#include "shared_ui/cards/card_small_view.h"
#include "support/allocations.h"

#include <benchmark/benchmark.h>

namespace velmorine {

// Spins the song wheel quickly. The first rotations aren't measured, because they allocate memory.
static void ScrollSongList(benchmark::State& state) {
    const int songCount = int(state.range(0));
    std::vector<SelectMusicListCellView::Param> songs(songCount);
    for (int i = 0; i < songCount; ++i) {
        songs[i].title = "밤의 노래 No. " + std::to_string(i), songs[i].albumName = "작은 불빛의 도시";
        songs[i].star = i % 4, songs[i].isLock = i % 7 == 0, songs[i].attribute = int16_t(i % 3);
    }

    host::Scene scene;
    host::Canvas canvas;
    scene.root.AddChild(host::LoadLayout("music/select_list"));
    auto& list = *scene.root.GetInChildren<SelectMusicListView>();
    const auto draw = [&] { canvas.Draw(scene.root, host::kReferenceSize); };
    scene.RunFrame(0, draw);
    // The list gets pointers into `songs`, so the vector mustn't grow from here on. It is declared
    // before `scene` and therefore outlives it.
    list.SetSlot(songCount, 0, [&](int index) { return &songs[index]; });
    const auto scrollFrame = [&] {
        list.Scroller().SetPosition(list.Scroller().Position() + 25);
        scene.RunFrame(1 / 60.0, draw);
    };
    // Enough frames for two rotations at 60 units per song and 25 units per frame, plus 100: 148
    // frames for 10 songs, 4900 for 1000.
    for (int i = 0; i < 2 * songCount * 60 / 25 + 100; ++i) scrollFrame();
    const long allocationCountBefore = allocationCount;
    for (auto _ : state) scrollFrame();
    state.counters["allocations"] =
        benchmark::Counter(double(allocationCount - allocationCountBefore), benchmark::Counter::kAvgIterations);
}
BENCHMARK(ScrollSongList)->ArgName("songs")->Arg(10)->Arg(1000);

}

int main(int argc, char** argv) {
    using namespace velmorine;
    // Created before the benchmarks run and destroyed after them, so they all draw with the same
    // window.
    const host::Window window(host::kReferenceSize, host::Window::Offscreen);
    host::RegisterHost(), RegisterEngineWidgets();
    host::Register<SelectMusicListView>("SelectMusicListView"), host::Register<Star>("Star");
    host::Register<SelectMusicListCellView>("SelectMusicListCellView");
    host::Register<CardSmallView>("CardSmallView"), host::Register<CardPrismView>("CardPrismView");
    RegisterInventoryPanels();
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
