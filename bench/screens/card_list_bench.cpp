/*
 * Measures the time and the memory allocations of one frame while a five-column card list scrolls.
 * The list asks makeCard for the content of a card by its index, and scrollFrame moves the list
 * and then updates and draws the scene.
 */
#include "host/canvas/list.h"
#include "host/draw/window.h"
#include "screens/cards/inventory/inven_card_view.h"
#include "support/allocations.h"

#include <benchmark/benchmark.h>

namespace velmorine {

// Scrolls quickly through a card list. Every tenth card is a prism card.
static void ScrollCardList(benchmark::State& state) {
    const int cardCount = int(state.range(0));
    host::Scene scene;
    host::Canvas canvas;
    auto grid = std::make_unique<host::SceneObject>();
    grid->box.size = {540, 440};
    auto& list =
        grid->Add<host::List>([](host::List& list) { list.cellLayoutName = "cards/inven_card", list.columns = 5; });
    // Only the unique_ptr moves, not the object, so `list` stays valid.
    scene.root.AddChild(std::move(grid));
    const auto draw = [&] { canvas.Draw(scene.root, host::kReferenceSize); };
    const auto makeCard = [](int index) {
        InvenCardView::Param param;
        auto& card = param.cardParam.emplace();
        card.grade = CardGrade(index % 5), card.level = index % 30 + 1, card.attribute = int16_t(index % 3);
        card.isPrism = index % 10 == 0, param.isLock = index % 7 == 0;
        return std::optional(param);
    };
    InvenCardView::Show(list, cardCount, makeCard, {});
    const auto scrollFrame = [&] {
        const float nextPosition = list.Position() + 25;
        // Jumps back to the start at the end of the list, so that any number of iterations keeps
        // scrolling.
        list.SetPosition(nextPosition < list.MaxPosition() ? nextPosition : 0);
        scene.RunFrame(1 / 60.0, draw);
    };
    for (int i = 0; i < 200; ++i) scrollFrame();
    // Read after the 200 warm-up frames, so that their allocations don't count.
    const long allocationCountBefore = allocationCount;
    for (auto _ : state) scrollFrame();
    state.counters["allocations"] =
        benchmark::Counter(double(allocationCount - allocationCountBefore), benchmark::Counter::kAvgIterations);
}
BENCHMARK(ScrollCardList)->ArgName("cards")->Arg(40)->Arg(2000);

}
