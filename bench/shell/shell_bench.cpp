/*
 * Measures how long it takes to open a popup and to change the scene, each including the frames
 * needed for it. Game sets up an engine with the shell's layers, and SceneControl is advanced once
 * per frame by a component in the scene tree. RunFrame() therefore drives everything, and the
 * benchmarks only have to call it.
 */
#include "host/engine.h"
#include "host/layout/layout.h"
#include "host/register.h"
#include "shell/popup/message_popup.h"
#include "shell/register.h"

#include <benchmark/benchmark.h>
#include <fmt/core.h>

#include <filesystem>
#include <fstream>

namespace velmorine {

struct SceneUpdater : host::Component {
    void Update() override { SceneControl::Update(); }
    static void VisitFields(auto& visit) { Component::VisitFields(visit); }
};

struct Game {
    Game() {
        host::RegisterHost(), RegisterShell();
        engine.scene.root.Add<SceneUpdater>();
        engine.scene.root.AddChild(host::LoadLayout("shell/layers"));
        SceneControl::Open();
    }
    // Runs before `engine` is destroyed, so the scene tree still exists while SceneControl closes.
    ~Game() { SceneControl::Close(); }
    void RunFrame() { engine.RunFrame({}, 1 / 60.0); }
    static host::Window& SharedWindow() {  // shared by all benchmarks, because cached images are tied to it
        static host::Window window({1136, 640}, host::Window::Offscreen);
        return window;
    }
    host::Engine engine{SharedWindow()};
};

// Measures Popup::Open() together with the next frame. At 60 fps, a frame lasts 16.7 ms.
static void OpenPopup(benchmark::State& state) {
    Game game;
    game.RunFrame();
    for (auto _ : state) {
        Popup* popup = Popup::Open("Popup_Exception_2Btn", MessagePopup::Param{.message = "Hello"});
        game.RunFrame();
        state.PauseTiming();
        // Removes the popup while the clock is stopped. Otherwise popups would pile up and each
        // iteration would draw more than the last.
        popup->object().DestroyNow();
        state.ResumeTiming();
    }
}
BENCHMARK(OpenPopup)->Unit(benchmark::kMillisecond);

// Measures how long it takes to open a scene with 200 images and 200 texts, starting with the call to OpenScene(). This
// should take at most 100 ms.
static void ChangeScene(benchmark::State& state) {
    Game game;
    const std::string originalLayoutFolder = host::layoutFolder;
    // Changed only after Game has loaded "shell/layers" from the original folder. The slash at the
    // end is needed because file names are simply appended.
    host::layoutFolder = std::filesystem::temp_directory_path() / "velmorine_bench/";
    std::filesystem::create_directories(host::layoutFolder);
    for (const char* name : {"LobbyScene", "StoreScene"}) {
        std::ofstream file(host::layoutFolder + name + ".xml");
        file << "<SceneView anchor=\"0,0,1,1\">";
        // Places the images in rows of 16. Image 17, for example, is at x = 1 * 64 - 480 = -416
        // and y = 1 * 44 - 280 = -236.
        for (int i = 0; i < 200; ++i)
            file << fmt::format(R"(<Image art="card" pos="{0},{1}" size="60,60"><Text text="{0}"/></Image>)",
                                i % 16 * 64 - 480, i / 16 * 44 - 280);
        file << "</SceneView>";
    }
    SceneControl::Register<Scene>(SCENE_TYPE::Lobby), SceneControl::Register<Scene>(SCENE_TYPE::Store);
    for (auto _ : state) {
        bool isOpen = false;
        // Alternates between the two scenes, so that every iteration really opens another one.
        SceneControl::OpenScene(SceneControl::IsCurrentScene(SCENE_TYPE::Lobby) ? SCENE_TYPE::Store : SCENE_TYPE::Lobby,
                                [&] { isOpen = true; });
        while (!isOpen) game.RunFrame();
    }
    state.counters["quads"] = game.engine.canvas.batcher.quadCount();
    // std::exchange() restores the original folder and returns the temporary one, which is then
    // deleted.
    std::filesystem::remove_all(std::exchange(host::layoutFolder, originalLayoutFolder));
}
BENCHMARK(ChangeScene)->Unit(benchmark::kMillisecond);

}

BENCHMARK_MAIN();
