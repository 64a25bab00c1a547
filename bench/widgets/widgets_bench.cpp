/*
 * Compares two ways of drawing many sprites: one batch component that draws them all, and one
 * scene object per sprite. Both benchmarks build a scene under a UIPanel and pass it to
 * MeasureFrames(), which reports time, allocations and quads. In the batched scene, Notes moves
 * all sprites in every frame. WriteSpriteVertices adds the bare cost of writing vertices as a
 * reference.
 */
#include "host/draw/window.h"
#include "support/allocations.h"
#include "widgets/image/batch_sprite_sorter.h"
#include "widgets/image/sprite.h"
#include "widgets/root.h"

#include <benchmark/benchmark.h>

namespace velmorine {

using benchmark::State;
using namespace host;
static constexpr Vec2 window{1136, 640};

// Measures frame times and counts allocations per frame. Runs three frames beforehand, because the first frames
// allocate buffers.
static void MeasureFrames(State& state, Scene& scene) {
    Canvas canvas;
    const auto draw = [&] { canvas.Draw(scene.root, window); };
    for (int i = 0; i < 3; ++i) scene.RunFrame(1 / 60.0, draw);
    const long allocationCountBefore = allocationCount;
    for (auto _ : state) scene.RunFrame(1 / 60.0, draw);
    state.counters["allocations"] =
        benchmark::Counter(allocationCount - allocationCountBefore, benchmark::Counter::kAvgIterations);
    state.counters["quads"] = canvas.batcher.quadCount();
}

static SceneObject& AddPanel(Scene& scene) {
    auto panel = std::make_unique<SceneObject>();
    panel->Add<UIPanel>();
    return scene.root.AddChild(std::move(panel));
}

// Each note moves along its lane and changes its sprite.
struct Notes : Component {
    // Both point to components of the same scene object and have to be set before the first
    // Update().
    UIBatchSprite* sprites;
    UIBatchSpriteSorter* sorter;
    int noteCount = 0, frame = 0;
    void Update() override {
        ++frame;
        // Both updates have to be open before sprites are requested. At the end, the sorter first
        // determines the order, the sprites take it over, and only then is the sorter's update
        // finished.
        sorter->BeginUpdate(), sprites->BeginUpdate();
        for (int i = 0; i < noteCount; ++i) {
            // Grows by one unit per frame and starts again at 0 after 599. Note 20 is at (740 + 1)
            // % 600 = 141 in frame 1.
            const float distance = (i * 37 + frame) % 600;
            // Gives each note a different value in a mixed-up order, so that the sorter has work
            // to do. With 200 notes, note 1 gets 20,000,000 - 119 * 100 = 19,988,100.
            auto& note = sprites->RenderSprite(20'000'000 - i * 7919 % noteCount * 100);
            note.UpdatePosition({i % 13 * 80 - 480.f, 300 - distance}, {distance * 0.1f, distance * 0.05f});
            // The index changes every five frames, and the UVs are written only when it differs
            // from the sprite's current one.
            if (const int spriteIndex = (i + frame / 5) % 3; note.sprIdx != spriteIndex)
                note.UpdateUV(*sprites, spriteIndex);
        }
        sprites->EndUpdate(sorter->UpdateRenderingOrder());
        sorter->EndUpdate();
    }
};

static void DrawBatchedSprites(State& state) {
    Scene scene;
    auto object = std::make_unique<SceneObject>();
    const int noteCount = state.range(0);
    auto& sprites = object->Add<UIBatchSprite>([&](auto& component) {
        // Three names for the sprite indices 0 to 2, and room for exactly as many sprites as Notes
        // requests per frame.
        component.SpriteNames = {"star", "white", "dot"}, component.SpriteMaxCount = noteCount;
    });
    auto& sorter = object->Add<UIBatchSpriteSorter>([&](auto& component) { component.RectangleMaxNum = noteCount; });
    object->Add<Notes>([&](auto& component) {
        component.sprites = &sprites, component.sorter = &sorter, component.noteCount = noteCount;
    });
    AddPanel(scene).AddChild(std::move(object));
    MeasureFrames(state, scene);
}
BENCHMARK(DrawBatchedSprites)->ArgName("sprites")->Arg(200)->Arg(2000);

static void WriteSpriteVertices(State& state) {  // for comparison with DrawBatchedSprites: only writes vertices
    struct Vertex {
        float x, y, u, v;
        uint32_t color, clip[2], slot;
    };
    // Four vertices for each of 2000 sprites, to match the larger run of DrawBatchedSprites.
    std::vector<Vertex> vertices(8000);
    float x = 0;
    for (auto _ : state) {
        for (auto& vertex : vertices) vertex = {x += 1, 1, 0, 1, 0xFFFFFFFF, {0, 1}, 0};
        // Keeps the compiler from dropping the writes, whose results nobody reads.
        benchmark::DoNotOptimize(vertices.data());
    }
}
BENCHMARK(WriteSpriteVertices);

static void DrawSeparateSprites(State& state) {
    Scene scene;
    SceneObject& panel = AddPanel(scene);
    for (int i = 0; i < 500; ++i) {
        auto object = std::make_unique<SceneObject>();
        // A grid with 50 sprites per row. Sprite 73 is at x = 23 * 20 - 500 = -40 and y = 1 * 20 =
        // 20.
        object->box.size = {20, 20}, object->box.pos = {i % 50 * 20 - 500.f, i / 50 * 20.f};
        object->Add<UISprite>().spriteName = "star";
        panel.AddChild(std::move(object));
    }
    MeasureFrames(state, scene);
}
BENCHMARK(DrawSeparateSprites);

}

int main(int argc, char** argv) {
    // Has to exist before the first benchmark draws and stays open until all have finished.
    const velmorine::host::Window window(velmorine::host::kReferenceSize, velmorine::host::Window::Offscreen);
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
